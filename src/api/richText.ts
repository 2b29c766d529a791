// Blocks of a stored rich-text document, which is the JSON text of a list of them.

export const paragraph = (text: string) => ({ type: 'paragraph', children: [{ text }] })

export const pictureParagraph = (fileId: string) => ({
  type: 'paragraph',
  children: [
    { text: '' },
    { type: 'image', src: fileId, href: '', alt: 'image', style: {}, children: [{ text: '' }] },
    { text: '' },
  ],
})
