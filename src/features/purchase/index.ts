export { default as BankOwner } from './components/BankOwner.vue'
export { default as GroupPurchaseEntry } from './components/GroupPurchaseEntry.vue'
export { default as PriceText } from './components/PriceText.vue'
export { default as PurchaseSheet } from './components/PurchaseSheet.vue'
