import { stop } from '../harness'

export default [stop('/pages/courseLearning/course/course')]
