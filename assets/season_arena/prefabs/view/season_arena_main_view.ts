import { EvenTabBarComponent } from '#component/ui/tabbar/EvenTabBarComponent';
import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { CoverWindow } from '#engine/layout/CoverWindow';
import { use } from '#engine/prefab/build';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import {
  caption,
  closeButton,
  fill,
  GAP,
  group,
  INNER,
  picture,
  row,
  screen,
  share,
  skin,
  smallEntrance,
  tabItem,
  tabs,
  text,
} from '../../../component';

const SCENE_SIZE = [1280, 1600] as const;
const TAB_SIZE = [share(2), 92] as const;

/** A tab with room for a clock below its text. */
const tab = tabItem({ size: TAB_SIZE, fontSize: 28 });
for (const part of tab.children ?? []) {
  if (part && part.name === 'text') Object.assign(part, { y: 18, size: [TAB_SIZE[0] - 16, 40] });
}

const clock = (i: 0 | 1, words: string) =>
  row(`clock${i}`, { x: (i - 0.5) * (TAB_SIZE[0] + GAP), y: -20, size: [TAB_SIZE[0] - 20, 30], gap: 4 }, [
    text(`countDownTimeTips${i}`, words, { fontSize: 20 }),
    text(`countDownTime${i}`, '', { fontSize: 20 }),
  ]);

export default screen(
  'season_arena_main_view',
  [
    picture('bgImg', '', {
      size: SCENE_SIZE,
      parts: [use(CoverWindow, { width: SCENE_SIZE[0], height: SCENE_SIZE[1] }), use(BlockInputEvents)],
    }),
  ],
  [
    skin('pagePanel', 'panel', {
      top: 116,
      bottom: 152,
      center: [0, undefined],
      size: [672, 1012],
      children: [
        group('subViewContent', { ...fill(), size: [672, 1012], parts: [use(ViewStackComponent)] }),
        tabs(
          'tab_bar',
          { top: 64, center: [0, undefined], size: [INNER, TAB_SIZE[1]], gap: GAP },
          tab,
          EvenTabBarComponent,
        ),
        group('tabBarTipsGroup', { top: 64, center: [0, undefined], size: [INNER, TAB_SIZE[1]] }, [
          clock(0, '赛季倒计时:'),
          clock(1, '赛季倒计时:'),
        ]),
        closeButton('closeBtn'),
      ],
    }),
    group('orderPlace', { top: 6, left: 24, size: [84, 96] }, [
      smallEntrance('order_btn', '赛季赠礼@arena', 'icon/wrapped-gift'),
      // At the left, as the red dot is at the right.
      skin('levelTag', 'tag_5', {
        x: -28,
        y: 38,
        size: [44, 30],
        children: [caption('order_level', '0', { size: [38, 26], fontSize: 20 })],
      }),
    ]),
  ],
);
