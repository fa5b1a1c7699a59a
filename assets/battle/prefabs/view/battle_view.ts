import { link, use } from '#engine/prefab/build';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BattleHitCountBoard } from '#module/battle/show/widget/BattleHitCountBoard';
import { BattleTeamInfoBoard } from '#module/battle/show/widget/BattleTeamInfoBoard';
import { BattleWidget1 } from '#module/battle/show/widget/BattleWidget1';
import { button, caption, cover, group, iconButton, picture, skin } from '../../../kit';
import { around, battleField } from '../../field';
import { hitCount } from '../../hitCount';

const BAR = 200;

/** One side's head: the left one is 1, the right one 2, and everything in it stands mirrored. */
const side = (number: 1 | 2) => {
  const sign = number === 1 ? -1 : 1;
  const bar = (name: string, color: string, height: number, y: number) =>
    skin(name, 'fight_bar', {
      color,
      size: [BAR, height],
      anchor: [number === 1 ? 0 : 1, 0.5],
      x: (sign * BAR) / 2,
      y,
    });
  return group(`side_${number}`, { x: sign * 180, size: [330, 96] }, [
    skin('headBack', 'cell_4', { size: [84, 84], x: sign * 122 }),
    picture(`head_${number}`, '', { size: [66, 66], x: sign * 122, y: 3 }),
    group('info', { x: -sign * 27 }, [
      caption(`name_${number}`, '', {
        y: 28,
        size: [BAR, 32],
        fontSize: 24,
        align: number === 1 ? 'left' : 'right',
      }),
      skin('lifePlate', 'fight_plate', { size: [BAR + 6, 22], y: -2 }),
      bar(`life_${number}`, number === 1 ? '#8ed05c' : '#ff7d6e', 12, 0),
      bar(`anger_${number}`, '#ffbf3f', 4, -9),
      caption(`power_${number}`, '', {
        y: -28,
        size: [BAR, 28],
        fontSize: 20,
        color: '#ffe14d',
        align: number === 1 ? 'left' : 'right',
      }),
    ]),
  ]);
};

const RuondLabel = caption('RuondLabel', '', { fontSize: 26, size: [200, 34] });
const Sprite_speed = picture('Sprite_speed', '', { y: 1 });
const count = hitCount(200);

/** The usual battle: two teams, the round, and buttons for who is in a hurry. */
export default cover('battle_view', [
  battleField('scene/meadow'),
  around('head', [
    group(
      'teams',
      {
        top: 24,
        center: [0, undefined],
        size: [720, 96],
        parts: [use(BattleTeamInfoBoard, { barWidth: BAR })],
      },
      [side(1), side(2), picture('versus', 'icon/crossed-swords', { size: [44, 44], y: 4 })],
    ),
    group(
      'rounds',
      {
        top: 128,
        center: [0, undefined],
        size: [220, 40],
        parts: [
          use(BattleWidget1, {
            RuondLabel: link(RuondLabel, Label),
            Sprite_speed: link(Sprite_speed, GameSprite),
          }),
        ],
      },
      [skin('roundPill', 'pill', { size: [200, 40] }), RuondLabel],
    ),
    group(
      'hits',
      {
        ...count.place,
        parts: [
          use(BattleHitCountBoard, { hit_label: link(count.label, Label), hit_node: link(count.node) }),
        ],
      },
      [count.node],
    ),
    group('buttons', { bottom: 40, center: [0, undefined], size: [680, 84] }, [
      button('btn_exit', '离 开', { kind: 'coral', small: true, x: -250 }),
      iconButton('btn_speed', 'kit/round', { x: 130, children: [Sprite_speed] }),
      button('btn_skip', '跳 过', { kind: 'blue', small: true, x: 255 }),
    ]),
  ]),
]);
