import { link, type NodeSpec, use } from '#engine/prefab/build';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BattleBuffList } from '#module/battle/show/entity/BattleBuffList';
import { BattleEntityUIInfo } from '#module/battle/show/entity/BattleEntityUIInfo';
import { Pulse } from '#module/battle/show/entity/Pulse';
import { caption, group, picture, skin } from '../../kit';

const WIDTH = 78;
const LIFE_HEIGHT = 9;
const ANGER_HEIGHT = 5;

const bar = (name: string, color: string, height: number, y: number, width = WIDTH): NodeSpec =>
  skin(name, 'fight_bar', { color, size: [width, height], anchor: [0, 0.5], x: -WIDTH / 2, y });

const hpBg = bar('hpBg', '#fff1d6', LIFE_HEIGHT, 4);
const hpLine = bar('hpLine', '#8ed05c', LIFE_HEIGHT, 4);
const hpLine_2 = bar('hpLine_2', '#ff7d6e', LIFE_HEIGHT, 4);
const shieldNode = bar('shieldNode', '#7cc8ff', 4, 7, 0);
const angerBg = bar('angerBg', '#ffe7b0', ANGER_HEIGHT, -5, 0);
const angerLine = bar('angerLine', '#ffbf3f', ANGER_HEIGHT, -5, 0);
const angerFull = picture('angerFull', 'icon/fire', {
  size: [28, 28],
  x: 42,
  y: 3,
  opacity: 0,
  parts: [use(Pulse)],
});
const bufflst = group('bufflst', { x: -WIDTH / 2, y: 22, parts: [use(BattleBuffList)] });
// `BattleEntityUIInfo` fills level and race. They are hidden in this look of the bars.
const Label_level = caption('Label_level', '', { fontSize: 18, active: false });
const Sprite_type = picture('Sprite_type', '', { size: [24, 24], active: false });

/** The bars over a fighter's head. */
export default {
  name: 'battle_entity_model_hp_node',
  parts: [
    use(BattleEntityUIInfo, {
      Label_level: link(Label_level, Label),
      bufflst: link(bufflst, BattleBuffList),
      hpLine: link(hpLine),
      hpLine_2: link(hpLine_2),
      hpBg: link(hpBg),
      shieldNode: link(shieldNode),
      angerLine: link(angerLine),
      angerBg: link(angerBg),
      angerFull: link(angerFull),
      Sprite_type: link(Sprite_type, GameSprite),
      hpWidth: WIDTH,
      angerWidth: WIDTH,
    }),
  ],
  children: [
    group('node_top', {}, [
      group('bars', { y: 10.5 }, [
        skin('plate', 'fight_plate', { size: [84, 21] }),
        hpBg,
        hpLine,
        hpLine_2,
        shieldNode,
        group('anger', {}, [angerBg, angerLine, angerFull]),
        bufflst,
        Label_level,
        Sprite_type,
      ]),
    ]),
  ],
} satisfies NodeSpec;
