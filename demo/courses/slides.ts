/*
 * Builds the SVG markup, as strings, for two kinds of 960 by 540 course slide: one with a title
 * and one with a numbered point. Both concatenate shapes, an emoji and text in painting order, so
 * later pieces cover earlier ones.
 */
import { emoji } from '../stores'

export const SLIDE_SIZE: [number, number] = [960, 540]

const text = (content: string, x: number, y: number, size: number, attributes: string) =>
  `<text x="${x}" y="${y}" font-size="${size}" ${attributes}>${content}</text>`

/**
 * Treats a character as about as wide as the font size, to hold a line near 520 units. Ten
 * characters with a largest size of 54 get 52; empty content divides to Infinity and gets the
 * largest size.
 */
const fitted = (content: string, largest: number) => Math.min(largest, 520 / content.length)

export const titleSlide = (course: string, chapter: string, emojiName: string) =>
  '<rect width="960" height="540" fill="#174b87"/>' +
  '<circle cx="760" cy="250" r="290" fill="#fff" opacity=".06"/>' +
  '<circle cx="760" cy="250" r="135" fill="#d6e9ff"/>' +
  emoji(emojiName, 670, 160, 180) +
  text(course, 64, 205, 28, 'fill="#c5e2ff"') +
  text(chapter, 64, 285, fitted(chapter, 54), 'font-weight="700" fill="#fff"')

export const pointSlide = (chapter: string, number: number, point: string, emojiName: string) =>
  '<rect width="960" height="540" fill="#f4f8fd"/><rect width="960" height="88" fill="#174b87"/>' +
  text(chapter, 64, 56, 30, 'font-weight="700" fill="#fff"') +
  '<circle cx="770" cy="280" r="125" fill="#d6e9ff"/>' +
  emoji(emojiName, 690, 200, 160) +
  text(`要点 ${number}`, 64, 240, 30, 'font-weight="700" fill="#198cff"') +
  text(point, 64, 310, fitted(point, 46), 'font-weight="700" fill="#1f2d3d"')
