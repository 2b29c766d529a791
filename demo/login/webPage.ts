/** A page of the deployment's own site, as the app shows it in a frame. */
export const webPage = (title: string, body: string) => `<!doctype html>
<html lang="zh-Hans">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<style>
  body { margin: 24px 16px; color: #262626; font: 15px/26px system-ui, sans-serif }
  h1 { font-size: 20px }
  h2 { margin: 24px 0 4px; font-size: 16px }
  p { margin: 0; color: #595959 }
  form { display: grid; gap: 12px; margin-top: 24px }
  input, button { padding: 9px 12px; border: 1px solid #d9d9d9; border-radius: 6px; font: inherit }
  button { border: 0; background: #1f5fb0; color: #fff }
</style>
<h1>${title}</h1>
${body}`
