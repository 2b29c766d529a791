/*
 * Replies 0 to `GetCountToBePromise`, whoever asks.
 */
import { studentCourseApi } from '../src/api/qualification'
import { serve } from './frame'

serve(studentCourseApi.GetCountToBePromise, () => 0)
