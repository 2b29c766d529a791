/*
 * Answers the request for a user's exam count with zero.
 */
import { theoryExamApi } from '../src/api/exams'
import { serve } from './frame'

serve(theoryExamApi.GetUserExamCount, () => 0)
