export { default as CardList } from './card-list/CardList.vue'
export { default as CategoryList } from './category-list/CategoryList.vue'
export { default as SeenRows } from './seen-rows/SeenRows.vue'
export { listQuery, type ListQuery } from './category-list/listQuery'
export { default as KvDataComplete } from './kv-data-complete/KvDataComplete.vue'
export { default as KvLoadMore } from './kv-load-more/KvLoadMore.vue'
export { default as KvScrollView } from './kv-scroll-view/KvScrollView.vue'
export { default as KvSwipeRow } from './kv-swipe-row/KvSwipeRow.vue'
export { default as KvTimeline } from './kv-timeline/KvTimeline.vue'
export { default as KvTitle } from './kv-title/KvTitle.vue'
export { default as PagedList } from './paged-list/PagedList.vue'
export { default as PagedRows } from './paged-list/PagedRows.vue'
export { totalText, type RowLayout } from './paged-list/rows'
export {
  bareKeys,
  camelKeys,
  usePagedList,
  type PagedListOptions,
  type PagedListState,
} from './paged-list/usePagedList'
