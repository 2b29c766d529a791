import './certificates'
import './exams'
import './history'
import './position'
import './promises'

export { heldCertificate } from './certificates'
export { jobIdOf } from './jobs'
