/*
 * Describes the island part of the platform: the server operations and the shapes they take and
 * return. A learner's position leads to a template, and the template's id then opens its courses,
 * chapter nodes, knowledge points and questions. Answering starts a work whose reference is passed
 * on to the question, judging and result calls. The operation tables hold only paths and types;
 * sending a request happens elsewhere.
 */
import type { JudgeResult, QuestionList, Submission, WorkRef } from './answering'
import type { PropertySelection } from './categories'
import type { CourseSummary } from './courses'
import { endpoints, op } from './endpoint'
import type { Empty, ListResult } from './records'

/**
 * The reply shape for lists that are typed with nothing but their items; other operations here use
 * the shared `ListResult`.
 */
interface Listed<Item> {
  List: Item[]
}

/**
 * Both ids travel together in the calls that take this; several others take a single `Id` or
 * `PositionId` instead, so the two forms can't be swapped.
 */
export interface PositionRef {
  EquipmentId: string
  PositionId: string
}

export interface IslandCompanyTab {
  /** Absent for the server's own "all" entry. */
  Id?: number | null
  Name: string
  TotalCount: number
  FinishCount: number
  BuildingCount: number
  IsCurrentCompany: boolean
}

export interface IslandSetting {
  Name?: string | null
  /** The map style, from 0. */
  IndexType?: number | null
  StudentChangeStudyPosition?: boolean
}

export interface IslandCategory {
  /** Empty for the "all" entry. */
  Id?: string | number | null
  Name: string
}

/**
 * `GetEquipments` takes this as a `Partial`, so a caller may leave out any field. Sharing the
 * category's own id type lets the empty id of the "all" entry pass through unchanged.
 */
export interface IslandFilter {
  IsMine: boolean
  /** The category. */
  Id?: IslandCategory['Id']
  CompanyId: number
  /** Only the company's own islands, without those of the companies below it. */
  IsCurrent: boolean
}

export interface IslandEquipment {
  EquipmentId: string
  EquipmentName: string
  IsCurrent: boolean
  IsBuilding: boolean
}

export interface IslandPositionInfo {
  EquipmentName: string
  PositionName: string
}

/**
 * Ties a position and its display names to the template id that the course, node and question
 * calls ask for.
 */
export interface PositionTemplate extends PositionRef, IslandPositionInfo {
  TemplateId: string
}

/**
 * Each key becomes the end of the request path, so `GetTypes` is sent to
 * `Island/StudentIndex/GetTypes`. Renaming a key changes the address, which is why odd spellings
 * and the lower-case `getIslandSetting` have to stay.
 */
export const islandStudentIndexApi = endpoints('Island/StudentIndex/', {
  GetCompanies: op<{ CompanyId: number }, Listed<IslandCompanyTab>>(),
  GetEquipments: op<Partial<IslandFilter>, Listed<IslandEquipment>>(),
  getIslandSetting: op<Empty, IslandSetting>(),
  GetPositions: op<{ Id: string }, Listed<{ PositionId: string; PositionName: string }>>(),
  GetTypes: op<Empty, Listed<IslandCategory>>(),
  GetMyPositionTemplate: op<Empty, Listed<PositionTemplate>>(),
})

export const islandConfigApi = endpoints('Island/CustomerConfig/', {
  GetGroupInfoList: op<{ Type: 'Equipment' }, Listed<{ Id: string | number; Name?: string | null }>>(),
})

export interface MasteryLevel {
  LevelId: string
  LevelName: string
}

export const islandLevelApi = endpoints('Island/RequireLevel/', {
  GetUsableLevels: op<{ CompanyId: number }, MasteryLevel[]>(),
})

/** A template has four levels: chapters, key nodes, sub-nodes and knowledge points. */
export interface TemplateCell {
  /**
   * The cells come as one flat list; the tree is built by matching each `ParentId` with this id.
   */
  CellId: string
  /** Empty for a chapter. */
  ParentId?: string | 0 | null
  /** Of a knowledge point, the `KnowledgeId` that links name. */
  TextId: string | number
  TextContent: string
  CellIndex: number
}

export const islandTemplateApi = endpoints('Island/Template/', {
  GetTemplate: op<{ Id: string }, { Cells?: TemplateCell[] | null }>(),
})

export const MatrixCourseStudyState = {
  NotLearned: 0,
  Learning: 1,
  ToBePromise: 2,
  Finished: 3,
  Warning: 4,
  Expired: 5,
  ImportFail: 6,
} as const
/**
 * Shares its name with the object above, since types and values have separate namespaces. It
 * resolves to the union of the numbers 0 to 6 and follows the object when a state is added.
 */
export type MatrixCourseStudyState = (typeof MatrixCourseStudyState)[keyof typeof MatrixCourseStudyState]

/**
 * `StudyState` needs to be brought to one form before it is compared: 3, "3" and "Finished" all
 * stand for the same state.
 */
export interface IslandCourse extends CourseSummary {
  IsPass?: boolean
  /** A `MatrixCourseStudyState`, as a number, a numeric text or its name. */
  StudyState?: number | string | null
  /** The state of an offline course's training record: 1 while it is awaited. */
  ImportResult?: number | null
  ImportHour?: number | null
  TrainStartTime?: string | null
  TrainEndTime?: string | null
}

export interface IslandCourseQuery {
  TemplateId: string
  IsFavorite: boolean
  /** A selection names a cell with cells below it, or a category tree with categories. */
  Search: { Name?: string; Property: PropertySelection[] }
}

export const islandCourseApi = endpoints('Island/StudentCourse/', {
  GetList: op<IslandCourseQuery, ListResult<IslandCourse>>(),
})

export interface PositionOverview {
  KnowledgeSum: number
  CourseSum: number
  QuestionSum: number
  SimSum: number
  /** Per cent. */
  StudyQuestion: number
  StudySimScore: number
  StudyTimes: number
  /** Hours. */
  StudyTime: number
  UseTime: string
  EquipmentExplain?: string | null
  PositionExplain?: string | null
}

export interface IslandEquipmentPositions {
  Id: string
  Name: string
  /**
   * Positions sit inside groups, so finding one by its id means searching the `Positions` of every
   * group.
   */
  PositionTypes: { Positions: { Id: string; Name: string }[] }[]
}

/** A cell below the chapters, with the user's progress. */
export interface IslandChapterNode {
  /**
   * Sent as `ParentNodeId` to load the nodes below this one.
   */
  NodeId: string
  ParentId: string
  NodeName: string
  NodeLevelName?: string | null
  /** The server spells it so. */
  IsContianChild: boolean
  CourseStudy?: { PassNum: number; AllNum: number }
  /**
   * The total can be present without the user's own counts, so read the inner object with a
   * fallback.
   */
  AnswerInfo?: {
    TotalCount: number
    CurrentUserAnswerInfo?: { EffectiveCorrectCount: number; EffectiveWrongCount?: number }
  }
}

/**
 * Every figure may be missing. Give the totals a default and catch zero before dividing, because 0
 * / 0 and a division by undefined both yield NaN.
 */
export interface TheoryStudyOverview {
  CourseNum?: number
  CoursePassNum?: number
  QuestionNum?: number
  QuestionPassNum?: number
  NodeNum?: number
  NodePassNum?: number
}

/**
 * A test's strategy names the cell, so `CellId` and not `KnowledgeId` belongs in its `Id`.
 */
export interface TheoryTestKnowledge {
  CellId: string
  KnowledgeId: string
  KnowledgeName: string
  QuestionCount: number
  DefaultCount: number
}

/**
 * With 30 effective correct answers of 40, `ProcessValue` is 75. `QualityValue` has its own pair
 * of counts, so the two percentages can differ widely for one user.
 */
export interface IslandQuestionRankRow {
  UserId: number
  /** Per cent: `EffectiveCorrectCount` of `EffectiveTotalCount`. */
  ProcessValue: number
  EffectiveCorrectCount: number
  EffectiveTotalCount: number
  /** Per cent: `TotalCorrectCount` of `TotalQuestionCount`, over all attempts. */
  QualityValue: number
  TotalCorrectCount: number
  TotalQuestionCount: number
}

export interface IslandSimRankRow {
  UserId: number
  AvgScore: number
  PracticeMinutes: number
}

/**
 * The scale differs from the question ranking: 0.75 here corresponds to 75 there, so convert
 * before showing both alike.
 */
export interface IslandCourseRankRow {
  UserId: number
  /** From 0 to 1. */
  StudyProgress: number
}

export const islandStudyApi = endpoints('Island/StudentStudy/', {
  GetPositionInfo: op<PositionRef, IslandPositionInfo>(),
  GetPositionOverview: op<{ Id: string }, PositionOverview>(),
  GetPositionTemplates: op<PositionRef, Listed<{ TemplateId: string }>>(),
  GetEquipmentPositions: op<Empty, Listed<IslandEquipmentPositions>>(),
  /** A `ParentNodeId` of null asks for the key nodes. */
  GetChildNodes: op<
    { TemplateId: string; ParentNodeId: string | null; LoadWrongQuestionCount?: 1 },
    Listed<IslandChapterNode>
  >(),
  GetTheoryStudyOverview: op<{ TemplateId: string; NodeLevels?: string[] }, TheoryStudyOverview>(),
  GetTheoryTestKnowledges: op<{ Id: string }, Listed<TheoryTestKnowledge>>(),
  GetPositionIsContainSim: op<PositionRef, boolean>(),
  GetQuestionRankInfo: op<{ Id: string }, ListResult<IslandQuestionRankRow>>(),
  GetSimRankInfo: op<PositionRef, ListResult<IslandSimRankRow>>(),
  GetCourseRankInfo: op<{ Id: string }, ListResult<IslandCourseRankRow>>(),
})

export type IslandQuestionState = 'All' | 'NotAnswer' | 'AnswerWrong' | 'AnswerCorrect'

export interface IslandAnswerStrategy {
  /** The node of a practice, or the knowledge cell of a test. */
  Id: string
  /**
   * The same names key `SelectTypeCounts`, where a state may be missing; treat its count as zero.
   */
  Type: IslandQuestionState
  Count: number
}

/**
 * One start can combine several strategies, each with its own node or cell, question state and
 * count.
 */
export interface IslandStartAnswer {
  PositionId: string
  TemplateId: string
  TestType: 'TheoryQuestion' | 'TheoryTest'
  Strategies: IslandAnswerStrategy[]
}

/**
 * `StartAnswer` comes first, because its reply is the `WorkRef` that fetching the questions,
 * judging and the result take. Submitting also needs the template's id. `GetReviewQuestions` needs
 * no work, just a template and a node.
 */
export const islandStudentQuestionApi = endpoints('Island/StudentQuestion/', {
  GetKnowledgeQuestionInfo: op<
    { TemplateId: string; NodeId: string },
    { SelectTypeCounts?: Partial<Record<IslandQuestionState, number>> }
  >(),
  StartAnswer: op<IslandStartAnswer, WorkRef>(),
  GetAnswerQuestions: op<WorkRef, QuestionList>(),
  // The server spells it so.
  SubmitPratice: op<Submission & { TemplateId: string }>(),
  GetJudgeState: op<WorkRef, JudgeResult>(),
  GetStudyResult: op<WorkRef, QuestionList>(),
  GetReviewQuestions: op<{ TemplateId: string; NodeId: string }, QuestionList>(),
})

export const islandWrongQuestionApi = endpoints('Island/StudentQuestionsWrong/', {
  GetQuestions: op<{ TemplateId: string; CellId: string }, QuestionList>(),
  RemoveWrongQuestion: op<{
    TemplateId: string
    QuestionRecordId: string
    QuestionId: number | string
    /**
     * The literal type makes the compiler refuse a call that sends false or leaves the flag out.
     */
    IsRemove: true
  }>(),
  ClearWrongQuestion: op<{ Id: string }>(),
})

export type IslandTestType = 'TheoryTest' | 'SimTest'

/**
 * Counts and score are all optional, so a reader has to cope with either being absent.
 */
export interface IslandTestResult {
  /** The work. */
  ResultId: string
  ResultType?: IslandTestType
  /** The template. */
  ProjectId: string
  BeginTime: string
  EndTime: string
  TotalCount?: number
  CorrectCount?: number
  FinalScore?: number
}

/**
 * The history query sends these numbers as `DataType`, while its results name their kind in text,
 * as "TheoryTest" or "SimTest".
 */
export const TestDataType = { All: 0, Theory: 1, Simulation: 2 } as const

export interface TheoryAnalysisItem {
  Id: string
  Name: string
  CorrectCount?: number
  TotalCount?: number
}

/**
 * `UserId` is typed as null alone, so the compiler accepts no other user's id here. `TimeScope` is
 * a pair of texts, or null for no range.
 */
export const islandTestHistoryApi = endpoints('Island/StudentTestHistory/', {
  GetList: op<
    { UserId: null; PositionId: string; DataType: number; TimeScope: [string, string] | null },
    ListResult<IslandTestResult>
  >(),
  GetTheoryTestAnalyse: op<{ Id: string }, ListResult<TheoryAnalysisItem>>(),
})

export interface SimResultItem {
  ItemId: string
  Name: string
  /** Seconds. */
  TrainTime: number
  Score: number
}

/**
 * `ResultDetails` may be null or absent, so default it to an empty list before iterating.
 */
export const simulationExamApi = endpoints('Resource/Simulation/ExamStudent/', {
  GetExamResult: op<{ ResultId: string }, { ResultDetails?: SimResultItem[] | null }>(),
})

/**
 * Ids may arrive as numbers or as texts. A `Map` or `Set` holding 7 doesn't find "7", so convert
 * both sides, for instance with `String`, before joining the report's lists.
 */
export type ReportId = string | number

/** A list that is left out counts as empty. */
export interface UserTheoryReport {
  /**
   * The report is joined by ids: a knowledge point's `TextId` matches `KnowledgeId` in the two
   * link lists, whose course and question ids lead to the training results.
   */
  Template?: { Cells?: TemplateCell[] | null } | null
  CurrentUser?: { UserId: number; Realname?: string; Username?: string }
  Equipment?: { EquipmentName?: string }
  Position?: { PositionName?: string }
  /**
   * These are objects with a `UserId`, whereas `TrainedUsers`, `PassUsers` and `CorrectUsers` are
   * plain numbers; unwrap them before comparing.
   */
  PositionUsers?: { UserId: number }[] | null
  TrainedUsers?: number[] | null
  KnowledgeCourses?: { KnowledgeId: ReportId; CourseId: ReportId }[] | null
  KnowledgeQuestions?: { KnowledgeId: ReportId; QuestionId: ReportId }[] | null
  CourseTrainResults?: { CourseId: ReportId; PassUsers?: number[] | null }[] | null
  QuestionTrainResults?: { QuestionId: ReportId; CorrectUsers?: number[] | null }[] | null
}

export const islandStatisticsReportApi = endpoints('Island/StatisticsReports/', {
  GetUserTheory: op<{ PositionId: string; UserId: null }, UserTheoryReport>(),
})
