import { unknown } from './unknown.ts'

const TONES: Record<string, [top: string, bottom: string]> = {
  blue: ['#54A9FF', '#198CFF'],
  red: ['#FF7A6E', '#E32F2F'],
  orange: ['#FFBE55', '#F98E0B'],
  green: ['#5FE0B5', '#1DC08C'],
  grey: ['#BFBFBF', '#8C8C8C'],
  violet: ['#9C88F0', '#6A53CF'],
  cyan: ['#5BDCEB', '#12AFD0'],
  gold: ['#FFDF6B', '#FFAB2F'],
  silver: ['#CDD3DF', '#9DA3B2'],
  bronze: ['#FDB08C', '#FB7E49'],
  head: ['#198CFF', '#54A9FF'],
  pale: ['#CFE6FF', '#F0F5FF'],
  sky: ['#198CFF', '#8FD6FF'],
  horizon: ['#1479EE', '#B5E3FF'],
  blush: ['#FFD9CC', '#FFF2F0'],
  night: ['#1B1F6B', '#5A43C8'],
}

const NEUTRALS: Record<string, string> = {
  white: '#FFFFFF',
  ink: '#595959',
  faint: '#BFBFBF',
  mist: '#D9D9D9',
}

export const toneStops = (name: string) => TONES[name] ?? unknown('tone', name)

export function flatColor(name = '') {
  if (/^#([\da-f]{3}){1,2}$/i.test(name)) return name
  return NEUTRALS[name] ?? TONES[name]?.[1] ?? unknown('colour', name)
}
