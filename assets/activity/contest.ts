import type { NodeSpec } from '#engine/prefab/build';
import { BOARD_FOOT, costButton, type Place, row, sideWays, skin, text } from '../component';

/** "今日剩余：05:12:33". */
export const dayClock = (place: Place): NodeSpec =>
  skin('dayClock', 'pill', {
    ...place,
    size: [290, 44],
    children: [
      row('dayRow', { size: [280, 34], gap: 4 }, [
        text('dayWords', '今日剩余：', { color: '#ffe9a8' }),
        text('lb_time', '', { color: '#ffe9a8' }),
      ]),
    ],
  });

/** Foot of a contest's page: buttons for ranks, rules and rewards, and the one that takes part. */
export const contestFoot = (use: string, words: string): NodeSpec[] => [
  sideWays([
    ['btn_rank_person', '排行', 'icon/trophy'],
    ['btn_help', '说明', 'icon/open-book'],
    ['btn_rank_guild', '奖励', 'icon/wrapped-gift'],
  ]),
  costButton(use, words, { kind: 'gold', size: [344, 108], right: 20, bottom: BOARD_FOOT, fontSize: 32 }),
];
