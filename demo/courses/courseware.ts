/*
 * Serves what a chapter shows when it is opened. The file handler describes the chapter and lists
 * its items: drawn slides for a document, a file from `videos/` for a video, and the address of a
 * small web page for other converted kinds. That page is rendered here too, under two paths, and
 * finds its chapter again through the `fid` in its address. `webAddress` builds the same kind of
 * address for the item list and for the separate address call.
 */
import { html } from 'hono/html'
import { coursewareUploadApi, SCORM_VIEWER, type CoursewareItem } from '../../src/api/courses'
import { fileHandlers } from '../../src/api/files'
import { refuse, serve, serveFiles, verifyValueOf, type FileCall } from '../frame'
import { diskFile, drawing } from '../stores'
import { courses, findChapter, type Chapter } from './catalog'
import { pointSlide, SLIDE_SIZE, titleSlide } from './slides'

/**
 * A missing `fid` matches no chapter, so it ends in the same refusal as an unknown one.
 */
const chapterOf = (fid?: string) => findChapter(({ Fid }) => Fid === fid) ?? refuse('课件不存在', 'NotFound')

/**
 * One title slide comes first, then one slide per course point: four points give five slides. The
 * points belong to the course, so its documents differ only in their names.
 */
function slidesOf({ Name, courseId, Fid }: Chapter) {
  const course = courses.get(courseId)
  const slides = [
    titleSlide(course.Name, Name, course.emoji),
    ...course.points.map((point, index) => pointSlide(Name, index + 1, point, course.emoji)),
  ]
  return slides.map((slide, index) => drawing(`${Name} ${index + 1}`, SLIDE_SIZE, () => slide, Fid))
}

const WEB_PAGE = 'Courseware/page.html'

/** A web courseware: a checklist, and a page for each of its points. The pages link to one another. */
function webPage(chapter: Chapter, { params }: FileCall) {
  const { points } = courses.get(chapter.courseId)
  // Page 0 is the checklist and page n shows point n, hence `points[at - 1]` below. With four
  // points, pages 0 to 3 link onward and page 4 links back to 0.
  const at = Number(params.page ?? 0)
  // Both `fid` and `verify` must travel in every link, since the next request is resolved from its
  // address alone.
  const link = (page: number, text: string) => html`
    <a href="/${WEB_PAGE}?fid=${chapter.Fid}&page=${page}&verify=${params.verify}">${text}</a>
  `
  const checklist = points.map(
    (point) => html`
      <label>
        <input type="checkbox" />
        ${point}
      </label>
    `,
  )
  const page = html`
    <!doctype html>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width" />
    <title>${chapter.Name}</title>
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
      header {
        display: flex;
        justify-content: space-between;
      }
      a {
        color: #0b6fd6;
      }
      label,
      p {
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
    <header>
      <h1>${at ? `要点 ${at}` : chapter.Name}</h1>
      ${at < points.length ? link(at + 1, '下一页') : link(0, '回到目录')}
    </header>
    ${
      at
        ? html`
            <p>${points[at - 1]}</p>
          `
        : checklist
    }
  `
  return new Response(String(page), { headers: { 'Content-Type': 'text/html; charset=utf-8' } })
}

const webAddress = (fid: string, { user, addresses }: Pick<FileCall, 'user' | 'addresses'>) =>
  `${addresses.files}${WEB_PAGE}?${new URLSearchParams({ fid, verify: verifyValueOf(user) })}`

function itemsOf(chapter: Chapter, call: FileCall): CoursewareItem[] {
  const { urlOf } = call
  if (chapter.kind === 'document')
    return slidesOf(chapter).map((id, index) => ({ Name: `${index + 1}`, Url: urlOf(id), MinUrl: urlOf(id) }))
  // Resolving against `import.meta.url` keeps the path independent of the working directory.
  if (chapter.kind === 'video')
    return [{ Name: 'SD', Url: urlOf(diskFile(new URL(`videos/${chapter.video}.webm`, import.meta.url))) }]
  // Links, SCORM packages and simulations end up here as well as web chapters.
  return [{ Name: chapter.Name, Url: webAddress(chapter.Fid, call) }]
}

serveFiles(fileHandlers.courseware, (call) => {
  const chapter = chapterOf(call.params.id)
  const file = { Fid: chapter.Fid, FName: chapter.Name, CoverFileId: chapter.CoverFileId }
  // An unconverted chapter is answered before `itemsOf` runs, with state 0 and no languages, so it
  // offers nothing to open.
  if (chapter.kind === 'unconverted') return { Data: { ...file, ConvertState: 0, Languages: [] } }
  return { Data: { ...file, ConvertState: 1, Languages: [{ Name: 'zh-CN', Items: itemsOf(chapter, call) }] } }
})

for (const path of [WEB_PAGE, SCORM_VIEWER])
  serveFiles(path, (call) => webPage(chapterOf(call.params.fid), call))

// The whole address is encoded once more, so its own `?` and `&` survive as part of a single
// value; the receiver has to decode it.
serve(coursewareUploadApi.GetUrlCoursewareAddress, (call) =>
  encodeURIComponent(webAddress(chapterOf(call.data.Id).Fid, call)),
)
