import { use } from '#engine/prefab/build';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import {
  button,
  caption,
  eventClock,
  hugPanel,
  INNER,
  itemCell,
  look,
  picture,
  row,
  rows,
  skin,
  text,
} from '../../../component';

export default hugPanel('ActView5Jump', { width: 672, title: '恭喜你！', gap: 16 }, [
  skin('jumpStage', 'stage', {
    size: [INNER, 230],
    children: [
      picture('platform', 'kit/platform', { size: [220, 56], x: -190, y: -76 }),
      { name: 'heroDynamicModel', x: -190, y: -70, scale: 0.4, parts: [use(HeroDynamicModel)] },
      row('jumpRow', { size: [340, 60], x: 104, y: 66, gap: 8 }, [
        caption('jumpWords', '通关达到', { fontSize: 28 }),
        caption('lb_layerId', '', { fontSize: 44, color: look.gold }),
      ]),
      caption('jumpWords2', '主线通关奖励', { size: [340, 36], x: 104, y: 16, fontSize: 26 }),
      caption('jumpWords3', '助您一臂之力', { size: [340, 36], x: 104, y: -22, fontSize: 26 }),
      eventClock({ x: -20, y: -76 }, '购买倒计时:'),
    ],
  }),
  text('jumpSum', '累计所有奖励', { size: [INNER, 32], fontSize: 24 }),
  rows('gp_rewards', {
    size: [560, 96],
    gap: [20, 14],
    grid: true,
    hugs: true,
    justify: 'center',
    cell: itemCell('thing', { side: 92, tappable: true }),
  }),
  button('btn_go', '跳转', { kind: 'gold', size: [400, 104] }),
]);
