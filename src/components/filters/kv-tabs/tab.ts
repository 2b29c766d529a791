export type TabId = string | number

export interface HeaderTab<Id extends TabId = string> {
  Id: Id
  Name: string
  /** A count that goes with the name; undefined while it is not known. */
  Number?: number
}
