import { FightUpEffect } from '#component/effect/FightUpEffect';
import { type NodeSpec, use } from '#engine/prefab/build';
import { GameSpine } from '#extension/game/GameSpine';
import { caption, group, model, picture, skin } from '../../../kit';

const BANNER = 'resources/spine/newui/ui_zhanlitisheng_1_02/ui_zhanlitisheng_1_02';

const banner = model('fightBanner', BANNER, { animation: 'ui_zhanlitisheng_1_02', scale: 1.3 });
const digit = caption('totalFightNum', '0', { fontSize: 46, color: '#ffe14d', outline: 4 });
const digits = group('totalFightNums', {}, [digit]);
const flash: NodeSpec = { name: 'totalFightEffect', scale: 0.3, parts: [use(GameSpine)] };
const flashes = group('totalFightEffects', {}, [flash]);
const change = caption('changeFightNum', '', { fontSize: 34, anchor: [-0.14, 0.5], outline: 3 });

const prefab: NodeSpec = {
  name: 'fightUpEffect',
  // Above the buttons that make heroes stronger.
  y: 492,
  parts: [use(FightUpEffect)],
  children: [
    banner,
    skin('background', 'toast', { size: [560, 96] }),
    group('fightUpGroup', {}, [
      picture('title', 'icon/flexed-biceps', { size: [64, 64], x: -200 }),
      flashes,
      digits,
      change,
    ]),
  ],
};
export default prefab;
