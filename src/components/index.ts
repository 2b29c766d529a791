export { default as DialogCard } from './dialog-card/DialogCard.vue'
export { default as KvButton } from './kv-button/KvButton.vue'
export { default as KvLoading } from './kv-loading/KvLoading.vue'
export { default as OverlayHost } from './overlay-host/OverlayHost.vue'
