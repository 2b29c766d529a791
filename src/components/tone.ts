/** What a colour says: action or current, done, waiting, failed, not begun. Set with `data-tone`. */
export type Tone = 'primary' | 'green' | 'orange' | 'red' | 'gray'
