import { site } from './frame'

const INNOVATIONS = [
  ['法兰螺栓防松标记卡', '机修班 · 萧剑锋', '一眼看出螺栓是否松动，单台机泵的巡检时间缩短三分之一。'],
  ['便携式取样防溅罩', '乙烯车间 · 林晓彤', '用透明软罩封闭取样口，避免物料飞溅伤人。'],
  ['鹤管归位声光提醒', '装卸站 · 董立伟', '鹤管未归位时道闸不抬杆，杜绝车辆拉断鹤管。'],
]

const STYLE = `body{margin:12px;font:14px/22px system-ui,sans-serif;color:#595959;background:#f9f9f9}
article{margin-bottom:12px;padding:16px;border-radius:12px;background:#fff}
h2{margin:0;font-size:16px;color:#262626}p{margin:8px 0 0}`

const card = ([title, author, gain]: string[]) =>
  `<article><h2>${title}</h2><small>${author}</small><p>${gain}</p></article>`

// Stands in for the customer's own site.
site.get('/showcase/index.html', (c) =>
  c.html(
    '<!doctype html><html lang="zh"><meta name="viewport" content="width=device-width">' +
      `<title>微创新展示台</title><style>${STYLE}</style>${INNOVATIONS.map(card).join('')}</html>`,
  ),
)
