import { createHash, randomUUID } from 'node:crypto'

export const newId = (): string => randomUUID()

/** The GUID of a seeded record: the same name always gives the same id, in any file and after any reset. */
export const idOf = (...name: (string | number)[]) =>
  createHash('md5')
    .update(name.join('/'))
    .digest('hex')
    .replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-')
