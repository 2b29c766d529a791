import type { Component } from 'vue'

/** A glyph from `~icons/`, a path under `/static/`, or a picture's address. */
export type Glyph = Component | string
