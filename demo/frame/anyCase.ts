/** The value of a record's own field, in whatever letter case its name is written. */
export function field(record: object, name: string): unknown {
  const key = Object.keys(record).find((own) => own.toLowerCase() === name.toLowerCase())
  return key === undefined ? undefined : Reflect.get(record, key)
}

// As a prototype it is asked only for names that the record lacks, and leaves the record plain data.
const otherSpellings = new Proxy(
  {},
  {
    get: (plain, name, record: object) =>
      typeof name === 'symbol' || name in plain ? Reflect.get(plain, name, record) : field(record, name),
  },
)

/** Makes the fields of parsed JSON readable in any letter case, as the platform server reads them. */
export function inAnyCase<Value>(value: Value): Value {
  if (typeof value !== 'object' || value === null) return value
  Object.values(value).forEach(inAnyCase)
  return Array.isArray(value) ? value : Object.setPrototypeOf(value, otherSpellings)
}

export const pathKey = (path: string) => path.replace(/^\//, '').toLowerCase()
