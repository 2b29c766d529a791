/*
 * Opens the detail page of the notice with the given id.
 */
import { navigateTo } from '@/core'

export const openNotice = (noticeId: string) =>
  navigateTo('/pages/information/messageDet/messageDet', { noticeId })
