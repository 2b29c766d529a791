declare module '~icons/*' {
  const icon: import('vue').FunctionalComponent<import('vue').SVGAttributes>
  export default icon
}

declare module '@vant/touch-emulator'
