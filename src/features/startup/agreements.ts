/*
 * Chooses an agreement's title by its type and opens the agreement on the privacy page.
 */
import { AgreementType, type Agreement } from '@/api/startup'
import { navigateTo, t } from '@/core'

export function getAgreementTitle(agreement: Agreement): string {
  if (agreement.AgreementType === AgreementType.UserAgreement) return t('pages.login.privacy.aggrement')
  if (agreement.AgreementType === AgreementType.PrivacyPolicy) return t('pages.login.privacy.privacy')
  // Any other type falls back to the general title.
  return t('pages.login.privacy.agreements')
}

/**
 * Content and title travel in the page query, so the page receives both from here.
 */
export function openAgreement(agreement: Agreement) {
  return navigateTo('/pages/other/privacy', {
    content: agreement.AgreementContent,
    title: getAgreementTitle(agreement),
  })
}
