import * as kit from '#assets/component/index';
import { RewardTrack } from '#component/ui/board/RewardTrack';
import { BaseItem } from '#component/ui/item/BaseItem';
import type { NodeSpec } from '#engine/prefab/build';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { GameSprite } from '#extension/game/GameSprite';
import { part, thing } from './fill';

/** Parts that boards, draws and mini-games share. */
export const boards: Record<string, () => NodeSpec['children']> = {
  boards: () => [
    kit.backdrop('meadow'),
    kit.rewardTrack('best', '今日最高', { top: 240 }),
    kit.looseThing({ icon: 'thing1', num: 'count1' }, { x: -200, y: 120 }),
    kit.looseThing({ icon: 'thing2', num: 'count2', bubble: 'bubble' }, { x: -80, y: 120 }),
    kit.rankPlace('place', kit.picture('guest', 'icon/frog', { size: [120, 120], y: 20 }), { x: 160, y: 60 }),
    kit.skipSwitch('skip', { x: 200, bottom: 300 }),
    kit.sideWays(
      [
        ['rules', '说明', 'icon/open-book'],
        ['market', '集市', 'icon/shopping-cart'],
      ],
      { left: 16, bottom: 290 },
    ),
    kit.goalCard(
      { words: 'goalWords', bar: 'goalBar', numbers: 'goalNumbers', prize: 'goalPrize' },
      { bottom: 152 },
    ),
    kit.drawButtons(['once', '投1掷'], ['often', '投10掷']),
  ],
};

export const liveBoards: Record<string, (page: Node) => void> = {
  boards: (page) => {
    part(page, 'best', Label).string = '17';
    part(page, 'rewardTrack', RewardTrack).data = {
      value: 17,
      rewards: [10, 20, 30, 40, 50, 60, 70].map((at) => ({ at, reward: thing(1, at), isTaken: at < 17 })),
    };
    for (const [i, icon] of ['icon/red-apple', 'icon/gem-stone'].entries()) {
      part(page, `thing${i + 1}`, GameSprite).source = icon;
      part(page, `count${i + 1}`, Label).string = `x${i * 19 + 3}`;
    }
    part(page, 'goalWords', Label).string = '完成5圈可获得';
    part(page, 'goalBar', ProgressBar).progress = 0.6;
    part(page, 'goalNumbers', Label).string = '3/5';
    part(page, 'goalPrize', BaseItem).data = thing(2, 3);
    part(page, 'rankName', Label).string = '云朵船长';
    part(page, 'rankValue', Label).string = '9860';
    part(page, 'rankNumber', Label).string = '3';
  },
};
