/*
 * Passes the wrong-book endpoints through `wrap`, as plain functions for this feature.
 */
import { wrongBookApi } from '@/api/wrong-book'
import { wrap } from '@/core'

export const getMyWrong = wrap(wrongBookApi.GetMyWrong)
export const getModuleCounts = wrap(wrongBookApi.GetWrongMoudleNum)
export const deleteWrongQuestion = wrap(wrongBookApi.Delete)
export const startRedo = wrap(wrongBookApi.StartAnswer)
