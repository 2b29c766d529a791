/*
 * Supplies data for the home page: banners, the user's tag, the live class count and the layouts
 * of two accounts. Banner pictures are SVG markup put together by headPicture and handed to
 * `drawing`. Two banners link through courseId and noticeId, so the names given there must match
 * the course and the notice meant. The layouts are not served here but added to uiSettings as
 * seeds.
 */
import { bannerApi, BannerLink, liveClassApi, tagApi } from '../src/api/home'
import { NOTICE_MODULE } from '../src/api/notices'
import { courseId } from './courses'
import { serve } from './frame'
import { noticeId } from './notices'
import { drawing, emoji, uiSettings } from './stores'

/** The top is left free for the search bar, and the foot for the card that overlaps it. */
function headPicture(
  title: string,
  line: string,
  [from, to]: [string, string],
  [main, side]: [string, string],
) {
  // Later shapes paint over earlier ones, so the background comes first and the texts last. A
  // text's y is its baseline: the title at 188 with size 46 begins near 142, and the line at 238
  // leaves about 140 units below it. Both texts enter the markup as they are, so they must not
  // contain & or <.
  const draw = () =>
    `<linearGradient id="g" x2=".4" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>` +
    '<rect width="750" height="380" fill="url(#g)"/>' +
    '<g fill="#fff" opacity=".1"><circle cx="20" cy="-30" r="154"/><circle cx="620" cy="290" r="212"/></g>' +
    '<circle cx="616" cy="278" r="134" fill="#fff" opacity=".14"/>' +
    emoji(main, 508, 146, 200) +
    emoji(side, 436, 220, 72) +
    emoji('sparkles', 680, 132, 42) +
    `<text x="46" y="188" font-size="46" font-weight="700" letter-spacing="2" fill="#fff">${title}</text>` +
    `<text x="46" y="238" font-size="25" fill="#fff">${line}</text>`
  return drawing(title, [750, 380], draw, 'home banner')
}

serve(bannerApi.GetList, () => ({
  List: [
    {
      APPImg: headPicture(
        '安全生产学习月',
        '学规程 · 查隐患 · 会应急',
        ['#0f74ea', '#2f9bff'],
        ['man-construction-worker-light', 'shield'],
      ),
      LinkType: BannerLink.page,
      LinkModuleId: 310201,
      LinkProjectId: courseId('confined-space'),
    },
    {
      APPImg: headPicture(
        '冬季防冻防凝',
        '专项培训已经开始',
        ['#1f5fae', '#2aa5d6'],
        ['woman-mechanic-light', 'snowflake'],
      ),
      LinkType: BannerLink.page,
      LinkModuleId: NOTICE_MODULE,
      LinkProjectId: noticeId('winter'),
    },
    {
      APPImg: headPicture(
        '学习赢好礼',
        '每天十分钟，积分换奖品',
        ['#4f46c4', '#8572ec'],
        ['woman-office-worker-light', 'wrapped-gift'],
      ),
    },
  ],
}))

serve(tagApi.GetMyTag, ({ user }) => ({ TagName: user.Username === 'limited' ? '' : user.position }))

serve(liveClassApi.GetLiveCount, () => 0)

/**
 * Turns bare names into the form of a settings document: the components keep their order, and each
 * panel name becomes an entry that is shown, with an empty `name` object.
 */
const layout = (components: string[], panel: string[]) => ({
  components,
  settingInfos: { panelList: panel.map((nameData) => ({ nameData, show: true, name: {} })) },
})

// With the personal centre and the task card, the learner's layout leads to every module.
// The accounts that are not named here get the app's own.
uiSettings.seed(() => [
  {
    key: 'appIndex',
    account: 'learner',
    document: layout(
      ['task', 'panel', 'information', 'practice', 'weichuangxin', 'course'],
      [
        'courseLearning',
        'exerciseOfQuestionbank',
        'weekPractice',
        'breakthroughGame',
        'userPK',
        'cyclePractice',
        'positionQualification',
        'exposureTable',
      ],
    ),
  },
  {
    key: 'appIndex',
    account: 'learner2',
    document: layout(
      ['taskTwo', 'panel', 'informationNormal', 'course'],
      [
        'myExam',
        'myTrainingCourse',
        'specialSubject',
        'questionnaireEvaluation',
        'userPK',
        'specializedLearning',
        'island',
        'shop',
      ],
    ),
  },
])
