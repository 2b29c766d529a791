/*
 * Wraps the server calls of the account pages, and fixes the server folder for their pictures.
 */
import { accountApi, personalCenterApi } from '@/api/account'
import { uploadFile, wrap } from '@/core'

export const fetchPersonalInfo = wrap(personalCenterApi.GetInfo)
/**
 * Sends the form whole; go through `changePerson`, which reads a fresh one first.
 */
export const editPeople = wrap(personalCenterApi.EditPeople)

export const updatePassword = wrap(accountApi.UpdatePassword)
export const changeUserPhone = wrap(accountApi.ChangeUserPhone)
export const changeUserEmail = wrap(accountApi.ChangeUserEmail)
export const logOff = wrap(accountApi.LogOff)

export const uploadPicture = (filePath: string) => uploadFile({ filePath, serverFolder: 'Attachment' })
