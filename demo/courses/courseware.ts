import { html } from 'hono/html'
import { coursewareUploadApi, SCORM_VIEWER, type CoursewareItem } from '../../src/api/courses'
import { fileHandlers } from '../../src/api/files'
import { refuse, serve, serveFiles, verifyValueOf, type FileCall } from '../frame'
import { diskFile, drawing, getFile, textFile } from '../stores'
import { courses, findWare, type Ware } from './catalog'
import { pointSlide, SLIDE_SIZE, titleSlide } from './slides'

const wareOf = (fid?: string) => findWare(({ Fid }) => Fid === fid) ?? refuse('课件不存在', 'NotFound')

function slidesOf({ Name, courseId, Fid }: Ware) {
  const course = courses.get(courseId)
  const slides = [
    titleSlide(course.Name, Name, course.emoji),
    ...course.points.map((point, index) => pointSlide(Name, index + 1, point, course.emoji)),
  ]
  return slides.map((slide, index) => drawing(`${Name} ${index + 1}`, SLIDE_SIZE, () => slide, Fid))
}

function webPageOf({ Name, courseId }: Ware) {
  const page = html`
    <!doctype html>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width" />
    <title>${Name}</title>
    <style>
      body {
        margin: 0;
        padding: 12px 16px;
        background: #f4f8fd;
        font: 14px/1.5 sans-serif;
        color: #1f2d3d;
      }
      h1 {
        margin: 0 0 8px;
        font-size: 17px;
        color: #174b87;
      }
      label {
        display: block;
        margin-top: 6px;
        padding: 7px 10px;
        border-radius: 8px;
        background: #fff;
      }
      label:has(:checked) {
        background: #e6fff3;
        color: #087d59;
      }
    </style>
    <h1>${Name}</h1>
    ${courses.get(courseId).points.map(
      (point) => html`
        <label>
          <input type="checkbox" />
          ${point}
        </label>
      `,
    )}
  `
  return textFile(`${Name}.html`, String(page))
}

function itemsOf(ware: Ware, urlOf: FileCall['urlOf']): CoursewareItem[] {
  if (ware.kind === 'document')
    return slidesOf(ware).map((id, index) => ({ Name: `${index + 1}`, Url: urlOf(id), MinUrl: urlOf(id) }))
  if (ware.kind === 'video')
    return [{ Name: 'SD', Url: urlOf(diskFile(new URL(`videos/${ware.video}.webm`, import.meta.url))) }]
  return [{ Name: ware.Name, Url: urlOf(webPageOf(ware)) }]
}

serveFiles(fileHandlers.courseware, ({ params, urlOf }) => {
  const ware = wareOf(params.id)
  const file = { Fid: ware.Fid, FName: ware.Name, CoverFileId: ware.CoverFileId }
  if (ware.kind === 'unconverted') return { Data: { ...file, ConvertState: 0, Languages: [] } }
  return { Data: { ...file, ConvertState: 1, Languages: [{ Name: 'zh-CN', Items: itemsOf(ware, urlOf) }] } }
})

serveFiles(SCORM_VIEWER, ({ params, send }) => send(getFile(webPageOf(wareOf(params.fid)))))

serve(coursewareUploadApi.GetUrlCoursewareAddress, ({ user, data, addresses }) => {
  const query = new URLSearchParams({ id: webPageOf(wareOf(data.Id)), verify: verifyValueOf(user) })
  return encodeURIComponent(`${addresses.files}${fileHandlers.download}?${query}`)
})
