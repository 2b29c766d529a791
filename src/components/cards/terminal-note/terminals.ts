const THIS_APP = '2'

export const terminalCodes = (terminals: string) => terminals.split(terminals.includes('|') ? '|' : ',')

/** A record that names no terminal allows them all. */
export const usableHere = (terminals?: string | null) =>
  !terminals || terminalCodes(String(terminals)).includes(THIS_APP)
