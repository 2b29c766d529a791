import type { FunctionalComponent } from 'vue'
import type { SearchKind } from './searchKinds'

/** One hit as the card of its kind. */
export const SearchHit: FunctionalComponent<{ kind: SearchKind; item: object; searchText: string }> = (
  props,
) => props.kind.card(props.item, props.searchText)

SearchHit.props = ['kind', 'item', 'searchText']
