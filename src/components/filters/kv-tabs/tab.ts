export type TabId = string | number

export interface HeaderTab<Id extends TabId = string> {
  Id: Id
  Name: string
  /** A count that goes with the name. */
  Number?: number
}
