import type { FunctionalComponent } from 'vue'
import type { SearchKind } from './searchKinds'

interface Props {
  kind: SearchKind
  item: object
  searchText: string
  refresh: () => unknown
}

/** One hit as the card of its kind. */
export const SearchHit: FunctionalComponent<Props> = ({ kind, item, searchText, refresh }) =>
  kind.card(item, searchText, refresh)

SearchHit.props = ['kind', 'item', 'searchText', 'refresh']
