const MARKUP = /<\/\w|<br|&#?\w+;/i
const LINE_END = /<(?=br|\/(?:p|div|li|h\d|tr)\b)/gi

/** The words of a remark, which the platform's editor may have stored as markup. */
export function remarkText(remark: string): string {
  if (!MARKUP.test(remark)) return remark
  const { body } = new DOMParser().parseFromString(remark.replace(LINE_END, ' <'), 'text/html')
  return body.textContent.trim()
}
