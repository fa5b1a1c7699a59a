import type { Margin } from '#engine/layout/Widget';
import type { Point } from '#engine/math/geometry';
import { NoticeType } from '#module/notice/NoticeType';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { DREAM_CARD } from '#rules/activities/cards';

/** The tabs of activities that share one icon. */
export interface EntranceTabBar {
  readonly nameArr: readonly string[];
  readonly fontFixedColor: readonly string[];
  readonly icon: readonly string[];
  /** The activity behind each tab; without them the first one's parameters name them. */
  readonly codeIndex?: readonly number[];
  /** A kind of red dot for each tab, and where it sits. */
  readonly notice?: readonly number[];
  readonly noticePos?: Readonly<Point> & { readonly scale: number };
  readonly anchor?: Partial<Readonly<Point>>;
  readonly tabBarPos?: Partial<Readonly<Point>>;
  readonly widgetObj?: {
    readonly top?: Margin;
    readonly down?: Margin;
    readonly left?: Margin;
    readonly right?: Margin;
  };
  /** Plays on the chosen tab. */
  readonly spineInfo?: { path: string; action: string; isLoop?: boolean };
}

const pictures = [1, 2, 3].map((number) => `activity/ui/entrance/common_btn_anniu${number}`);
const colors = ['#fff5b0', '#ffd8a5', '#ffb4eb'];
const spineInfo = {
  path: 'resources/spine/newui/ui_xiangouyouhui/ui_xiangouyouhui',
  action: 'ui_xiangouyouhui',
  isLoop: true,
};

function bazaar(codeIndex: readonly number[]): EntranceTabBar {
  return {
    nameArr: ['琳琅集市', '节日使者'],
    fontFixedColor: colors.slice(0, 2),
    icon: pictures.slice(0, 2),
    codeIndex,
    notice: [NoticeType.ACT_122_REDPOINT, NoticeType.ACT_1122_REDPOINT],
    noticePos: { x: 58, y: 25, scale: 0.8 },
    anchor: { x: 1, y: 0.5 },
    tabBarPos: { x: 360, y: 270 },
    widgetObj: { top: 347, right: 0 },
    spineInfo,
  };
}

/** By the activity whose icon it is. */
export const ActivityEntranceTabBarConfig: Readonly<Partial<Record<number, EntranceTabBar>>> = {
  [ActivityType.TimeLimitGift]: {
    nameArr: ['日礼包', '周礼包', '月礼包'],
    fontFixedColor: colors,
    icon: pictures,
    codeIndex: [ActivityType.TimeLimitGift, 8006, 9006],
    // The first tab is open already, and its dot is that of all three.
    notice: [0, NoticeType.makeActivityType(8006), NoticeType.makeActivityType(9006)],
    noticePos: { x: 58, y: 25, scale: 0.8 },
    anchor: { x: 1, y: 0.5 },
    tabBarPos: { x: 360, y: 276 },
    widgetObj: { top: 341, right: 0 },
    spineInfo,
  },
  [ActivityType.WholeLifeCard]: {
    nameArr: ['尊享卡', '梦境特权'],
    fontFixedColor: colors.slice(0, 2),
    icon: pictures.slice(0, 2),
    codeIndex: [ActivityType.WholeLifeCard, DREAM_CARD],
    // The first tab is open already, and its dot is that of both.
    notice: [0, NoticeType.makeActivityType(DREAM_CARD)],
    noticePos: { x: 58, y: 25, scale: 0.8 },
    anchor: { x: 1, y: 0.5 },
    tabBarPos: { x: 360, y: 276 },
    widgetObj: { top: 341, right: 0 },
    spineInfo,
  },
  [ActivityType.ExchangeShop]: bazaar([ActivityType.ExchangeShop, ActivityType.Act1122]),
  [ActivityType.Act4122]: bazaar([ActivityType.Act4122, ActivityType.Act1522]),
};
