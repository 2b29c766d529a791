import { checkModule, getPersonalInfo, setting } from '@/core'

/** The user's profile, and the share of its wanted fields that is filled in, in per cent. */
export async function loadProfile() {
  const fields = [...(setting.currentInfoComplete ?? ['Portrait', 'Sex'])]
  if (await checkModule('ServiceSms')) fields.push('RealTelephone')
  if (await checkModule('ServiceEmail')) fields.push('Email')
  const info = await getPersonalInfo()
  const filled = fields.filter((field) => info[field as keyof typeof info])
  return { ...info, completeness: fields.length ? Math.round((filled.length / fields.length) * 100) : 100 }
}
