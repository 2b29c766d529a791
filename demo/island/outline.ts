/*
 * Holds the demo's island content as plain data, from which the model builds its trees and
 * matrices. Subjects lead to chapters, sub-nodes and points; positions name the subjects they
 * teach; islands are then combined with positions. Order carries meaning throughout, because
 * question places, matrix indexes and display order all follow from it.
 */
import type { CourseKey } from '../courses'
import type { Subject } from '../stores'

/**
 * The literal tuple also supplies the Level type, so a level misspelt in a point fails type
 * checking.
 */
export const LEVELS = ['了解', '熟悉', '掌握'] as const
export type Level = (typeof LEVELS)[number]

/** `questions` are places among the questions of the key node's subject. */
export type PointOutline = [name: string, level: Level, courses: CourseKey[], questions: number[]]

interface KeyNodeOutline {
  /**
   * Subjects with the same chapter text are grouped under one chapter, so the spelling must match
   * exactly.
   */
  chapter: string
  /**
   * Entry order becomes the order of the sub-nodes. An empty list is allowed and gives a sub-node
   * without points.
   */
  subNodes: Record<string, PointOutline[]>
}

/** Each subject of the question pool is a key node. */
export const KEY_NODES: Record<Subject, KeyNodeOutline> = {
  operations: {
    chapter: '安全生产',
    subNodes: {
      有限空间作业: [
        ['作业许可与气体检测', '掌握', ['confined-space'], [5, 7, 10, 13]],
        ['监护与应急救援', '掌握', ['confined-space', 'first-aid'], [0, 9]],
      ],
      动火作业: [['动火分析与作业票', '掌握', ['hot-work'], [2, 6, 8, 14, 15]]],
      高处与吊装作业: [
        ['防坠落措施', '熟悉', ['height'], [1, 4]],
        ['起重吊装禁令', '了解', [], [3, 11, 12]],
      ],
    },
  },
  fire: {
    chapter: '安全生产',
    subNodes: {
      初起火灾扑救: [
        ['燃烧条件与火灾分类', '了解', ['induction'], [6, 9, 10, 13]],
        ['灭火器材的选用', '掌握', ['extinguisher'], [0, 3, 4, 5, 14, 15]],
      ],
      报警与疏散: [['火警报告与逃生自救', '熟悉', ['first-aid'], [1, 2, 7, 8, 11, 12]]],
    },
  },
  electrical: {
    chapter: '安全生产',
    subNodes: {
      安全用电: [
        ['接地与漏电保护', '熟悉', ['protection'], [0, 2, 4, 5, 8, 13]],
        ['触电与静电防护', '掌握', ['first-aid'], [6, 7, 9, 11, 12]],
      ],
      检修断电: [['能量隔离与挂牌上锁', '掌握', ['lockout'], [1, 3, 10, 14, 15]]],
    },
  },
  chemicals: {
    chapter: '工艺与设备',
    subNodes: {
      物料特性: [
        ['毒性与燃爆特性', '熟悉', ['chemicals'], [0, 2, 7, 10, 11]],
        ['储存与安全标志', '了解', ['chemicals', 'hazards'], [1, 4, 8, 12, 13]],
      ],
      泄漏处置: [['个体防护与急救', '掌握', ['protection'], [3, 5, 6, 9, 14, 15]]],
    },
  },
  equipment: {
    chapter: '工艺与设备',
    subNodes: {
      转动设备: [
        ['离心泵的启停', '掌握', ['pump'], [0, 4, 5, 12, 14]],
        ['巡检与润滑', '熟悉', ['pump', 'compressor'], [1, 2, 3, 10, 13, 15]],
      ],
      静设备与仪表: [
        ['压力容器安全附件', '熟悉', ['instruments'], [6, 7, 8, 9, 11]],
        ['装置工艺流程', '了解', ['distillation', 'hydrogenation', 'handover'], []],
      ],
      新设备投用: [],
    },
  },
}

/**
 * Subject order sets the order of chapters and key nodes. Entry order sets the matrix index within
 * each island: 外操 comes first, so on the first island it gets the main template.
 */
export const POSITIONS: Record<string, Subject[]> = {
  外操: ['operations', 'fire', 'electrical', 'chemicals', 'equipment'],
  内操: ['fire', 'chemicals', 'equipment'],
  班长: ['operations', 'fire', 'electrical', 'chemicals'],
}

/**
 * Category ids are derived from these names, so renaming one changes its id.
 */
export const CATEGORIES = ['炼油装置', '化工装置', '储运设施', '公用工程'] as const

/**
 * The first finished island supplies the main template, and matricesOf picks matrices by index, so
 * new rows are least disruptive at the end. Rows marked true are still being built and produce no
 * matrices: 连续重整装置 is listed fourth but takes up no matrix index.
 */
export const ISLANDS: [
  name: string,
  company: number,
  category: (typeof CATEGORIES)[number],
  building?: true,
][] = [
  ['常减压蒸馏装置', 100101, '炼油装置'],
  ['催化裂化装置', 100102, '炼油装置'],
  ['加氢精制装置', 100103, '炼油装置'],
  ['连续重整装置', 100100, '炼油装置', true],
  ['乙烯裂解装置', 100201, '化工装置'],
  ['聚丙烯装置', 100202, '化工装置'],
  ['油品罐区', 100301, '储运设施'],
  ['硫磺回收与尾气处理联合装置', 100100, '炼油装置'],
  ['铁路装卸站', 100302, '储运设施'],
  ['芳烃抽提装置', 100200, '化工装置', true],
  ['循环水场', 100000, '公用工程'],
  ['空分空压站', 100000, '公用工程'],
  ['液化气球罐区', 100301, '储运设施'],
  ['污水处理场', 100000, '公用工程', true],
]
