/*
 * Holds the rules of the invoice form: the labels of its fields, a blank record to start from, and
 * the test of whether it can be sent.
 */
import { TitleType, type InvoiceRecord } from '@/api/purchase'
import { t } from '@/core'

/**
 * The literal types let labelOf build a message key that the compiler can check.
 */
const LABELS = {
  TitleType: 'titleType',
  Title: 'invoiceTitle',
  DutyNumber: 'taxNo',
  BankName: 'bankName',
  BankNumber: 'bankNo',
  CompanyAddress: 'address',
  CompanyPhone: 'telephone',
} as const

/** What a company may add to its title and taxpayer number. */
export const OPTIONAL_FIELDS = ['BankName', 'BankNumber', 'CompanyAddress', 'CompanyPhone'] as const

export const labelOf = (field: keyof typeof LABELS) =>
  t(`pages.questionBank.invoice.components.detailContent.${LABELS[field]}`)

/**
 * A type other than company gets the personal wording.
 */
export const titleTypeName = (type: InvoiceRecord['TitleType']) =>
  t(
    `pages.questionBank.invoice.components.detailContent.${type === TitleType.company ? 'company' : 'personalCompeny'}`,
  )

export const blankInvoice = (OrderId: string): InvoiceRecord => ({
  OrderId,
  TitleType: TitleType.person,
  Title: '',
  DutyNumber: '',
  BankName: '',
  BankNumber: '',
  CompanyAddress: '',
  CompanyPhone: '',
})

/**
 * A person needs a title alone, a company a taxpayer number too; blanks do not count as input.
 */
export const isComplete = (invoice: InvoiceRecord) =>
  !!invoice.Title.trim() && (invoice.TitleType === TitleType.person || !!invoice.DutyNumber.trim())
