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
  /** The activity behind each tab. All share the first one's icon. */
  readonly codeIndex: readonly number[];
  /** Type of each tab's red dot. */
  readonly notice: readonly number[];
  readonly noticePos?: Readonly<Point> & { readonly scale: number; readonly showNum: boolean };
  readonly anchor?: Partial<Readonly<Point>>;
  readonly tabBarPos?: Partial<Readonly<Point>>;
  readonly widgetObj?: {
    readonly top?: Margin;
    readonly down?: Margin;
    readonly left?: Margin;
    readonly right?: Margin;
  };
  /** Animation on the selected tab. */
  readonly spineInfo?: { path: string; action: string; isLoop?: boolean };
}

const pictures = [1, 2, 3].map((number) => `activity/ui/entrance/common_btn_anniu${number}`);
const colors = ['#fff5b0', '#ffd8a5', '#ffb4eb'];
const spineInfo = {
  path: 'resources/spine/newui/ui_xiangouyouhui/ui_xiangouyouhui',
  action: 'ui_xiangouyouhui',
  isLoop: true,
};
/** Distance from the window's upper edge to its centre. */
const CENTRE = 617;

/** `top`: distance of the bar from the window's upper edge. */
function tabBar(tabs: readonly (readonly [name: string, code: number])[], top = 341): EntranceTabBar {
  const codeIndex = tabs.map(([, code]) => code);
  return {
    nameArr: tabs.map(([name]) => name),
    fontFixedColor: colors.slice(0, tabs.length),
    icon: pictures.slice(0, tabs.length),
    codeIndex,
    notice: codeIndex.map((code) => NoticeType.getId(`ACTIVITY_TAB_${code}`)),
    noticePos: { x: 58, y: 25, scale: 0.8, showNum: false },
    anchor: { x: 1, y: 0.5 },
    tabBarPos: { x: 360, y: CENTRE - top },
    widgetObj: { top, right: 0 },
    spineInfo,
  };
}

const bazaar = (shop: number, envoy: number): EntranceTabBar =>
  tabBar(
    [
      ['琳琅集市', shop],
      ['节日使者', envoy],
    ],
    347,
  );

/** Tab bars by the code of the activity whose icon is shared. */
export const ActivityEntranceTabBarConfig: Readonly<Partial<Record<number, EntranceTabBar>>> = {
  [ActivityType.TimeLimitGift]: tabBar([
    ['日礼包', ActivityType.TimeLimitGift],
    ['周礼包', 8006],
    ['月礼包', 9006],
  ]),
  [ActivityType.WholeLifeCard]: tabBar([
    ['尊享卡', ActivityType.WholeLifeCard],
    ['梦境特权', DREAM_CARD],
  ]),
  [ActivityType.ExchangeShop]: bazaar(ActivityType.ExchangeShop, ActivityType.Act1122),
  [ActivityType.Act4122]: bazaar(ActivityType.Act4122, ActivityType.Act1522),
};

/** Returns the bar in which the activity has a tab. */
export const tabBarOf = (code: number): EntranceTabBar | undefined =>
  Object.values(ActivityEntranceTabBarConfig).find((bar) => bar?.codeIndex.includes(code));
