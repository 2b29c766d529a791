export interface ScanTarget {
  kind: 'course' | 'class' | 'exam'
  id: string
}

function idIn(json: string, field: string) {
  const id = (JSON.parse(json) as Record<string, unknown>)[field]
  return typeof id === 'string' || typeof id === 'number' ? String(id) : ''
}

function targetOf(link: string, baseAddress: string): ScanTarget | undefined {
  if (link.split('?')[0] !== baseAddress) return undefined
  // The parameters go by their position, whatever their names.
  const [, type, payload = ''] = link.split('&').map((piece) => piece.split('=')[1])
  if (type === 'ResourceCourseStudy') return { kind: 'course', id: idIn(payload, 'id1') }
  if (type === 'TrainClassFormal') return { kind: 'class', id: idIn(payload, 'classId') }
  if (type === 'ExaminationFormalExam') return { kind: 'exam', id: payload }
  return undefined
}

/** What a scanned text leads to; undefined for any code that is not one of ours. */
export function readScannedLink(text: string, baseAddress: string): ScanTarget | undefined {
  try {
    const target = targetOf(decodeURIComponent(text), baseAddress)
    return target?.id ? target : undefined
  } catch {
    return undefined
  }
}
