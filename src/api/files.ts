import { endpoints, op } from './endpoint'
import type { Empty } from './records'

export interface FileServerInfo {
  FileServer: string
  /** Sent with every file request as `verify`. */
  VerifyData: string
}

export const fileServerApi = endpoints('Common/FileServer/', {
  GetInfo: op<Empty, FileServerInfo>(),
})

/** The file server's handlers, below its own address. */
export const fileHandlers = {
  download: 'DownLoad.aspx',
  manage: 'ajax/HandlerFileManage.ashx',
  questionFile: 'ajax/GetQuestionFile.ashx',
  upload: 'ajax/HandlerUploadify.ashx',
  courseware: 'ajax/getCourseware.ashx',
} as const

export interface FileInfoReply {
  model: { fileName: string; size: number }
}

/** The first address that is set is the one to show. */
export interface QuestionFileReply {
  urlTarget?: string
  url?: string
  mimeTarget?: string
  mime?: string
}

export interface Base64UploadReply {
  /** "success" when the picture was stored. */
  state: string
  fid: string
}
