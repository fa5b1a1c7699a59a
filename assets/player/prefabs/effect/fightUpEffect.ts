import { FightUpEffect } from '#component/effect/FightUpEffect';
import { type NodeSpec, use } from '#engine/prefab/build';
import { GameSpine } from '#extension/game/GameSpine';
import { caption, group, model, picture, skin } from '../../../kit';

const BANNER = 'resources/spine/newui/ui_zhanlitisheng_1_02/ui_zhanlitisheng_1_02';

const banner = model('fightBanner', BANNER, { animation: 'ui_zhanlitisheng_1_02' });
const digit = caption('totalFightNum', '0', { fontSize: 40, color: '#ffe14d', outline: 4 });
const digits = group('totalFightNums', {}, [digit]);
const flash: NodeSpec = { name: 'totalFightEffect', scale: 0.3, parts: [use(GameSpine)] };
const flashes = group('totalFightEffects', {}, [flash]);
const change = caption('changeFightNum', '', { fontSize: 30, anchor: [-0.14, 0.5], outline: 3 });

const prefab: NodeSpec = {
  name: 'fightUpEffect',
  parts: [use(FightUpEffect)],
  children: [
    banner,
    skin('background', 'toast', { size: [480, 68] }),
    group('fightUpGroup', {}, [
      picture('title', 'icon/flexed-biceps', { size: [48, 48], x: -184 }),
      flashes,
      digits,
      change,
    ]),
  ],
};
export default prefab;
