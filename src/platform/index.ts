export { compressBase64Image, cropPhoto, shrinkPicture, takeSystemPhoto, toDataUrl } from './camera/photos'
export { faceModelsPercent, loadFaceModels } from './camera/faceModels'
export { FaceLivenessCode, liveFace, type LivenessReport } from './camera/liveFace'
export type { LivenessProgress } from './camera/liveness'
export { scanQrCode } from './camera/qrScan'
export { mayUseCamera } from './camera/stream'
export { useCameraPage } from './camera/useCameraPage'
export { readPassword, removePassword, storePassword } from './credentials'
export {
  enableMouseGestures,
  getNetworkType,
  MOUSE_SLOP,
  platformName,
  rpx,
  useKeyboardHeight,
} from './device'
export { guardDoubleTaps } from './doubleTap'
export { markKeyboardUse } from './keyboardUse'
export { emitEvent, onEvent } from './events'
export { chooseImages, chooseVideo, openDocument, type MediaSource } from './files'
export { appInForeground, asIfLeft, atCamera, watchForeground } from './foreground'
export { httpDownload, httpRequest, httpUpload, isSuccess, UnsentError, type TransferProgress } from './http'
export { lazyComponent } from './lazyComponent'
export {
  closeTopOverlay,
  hideLoading,
  overlays,
  previewImages,
  showLoading,
  showModal,
  showToast,
} from './overlays'
export { parseAddress, toAddress, type PageLocation, type Query } from './pages/address'
export { mirrorInHistory, outsidePath } from './pages/browserHistory'
export {
  onBackPress,
  onHide,
  onReturn,
  onShow,
  onUnload,
  PAGE,
  useBackToClose,
  usePage,
} from './pages/lifecycle'
export { closePages, openPage, pages, topPage, topPageKeepsItself } from './pages/pageStack'
export type { PageMotion } from './pages/pageStack'
export { default as PageStackView } from './pages/PageStackView.vue'
export { default as AppPayment } from './payment/AppPayment.vue'
export type { PaymentOrder } from './payment/order'
export { default as PaymentForm } from './payment/PaymentForm.vue'
export {
  appManifest,
  canInstallPackages,
  confirmRelease,
  installPackage,
  isWorthInstalling,
  keepUpToDate,
  noteFailedPackage,
  restartApp,
} from './release/updates'
export { useFullScreen, useScreenAwake } from './screen'
export {
  clearStorage,
  onStoredElsewhere,
  readStorage,
  removeStorage,
  rereadStorage,
  writeStorage,
} from './storage'
export { getTempFile, keepTempFile, removeAllTempFiles, removeTempFile } from './tempFiles'
export { absoluteUrl, asset, isSecureUrl, openIsolated, openUrl, safeUrl } from './urls'
export { default as WebView } from './WebView.vue'
