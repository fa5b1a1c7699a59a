import { type NodeSpec, use } from '#engine/prefab/build';
import { BattleTeamInfoBoard } from '#module/battle/show/widget/BattleTeamInfoBoard';
import { caption, group, picture, skin } from '../kit';

const BAR_WIDTH = 200;

/** The header of one side: 1 for the left one, 2 for the right one, which is mirrored. */
const side = (number: 1 | 2) => {
  const sign = number === 1 ? -1 : 1;
  const bar = (name: string, color: string, height: number, y: number) =>
    skin(name, 'fight_bar', {
      color,
      size: [BAR_WIDTH, height],
      anchor: [number === 1 ? 0 : 1, 0.5],
      x: (sign * BAR_WIDTH) / 2,
      y,
    });
  return group(`side_${number}`, { x: sign * 180, size: [330, 96] }, [
    skin('headBack', 'cell_4', { size: [84, 84], x: sign * 122 }),
    picture(`head_${number}`, '', { size: [66, 66], x: sign * 122, y: 3 }),
    group('info', { x: -sign * 27 }, [
      caption(`name_${number}`, '', {
        x: (sign * BAR_WIDTH) / 2,
        y: 28,
        size: [BAR_WIDTH, 32],
        fontSize: 24,
        align: number === 1 ? 'left' : 'right',
      }),
      skin('lifePlate', 'fight_plate', { size: [BAR_WIDTH + 6, 22], y: -2 }),
      bar(`life_${number}`, number === 1 ? '#8ed05c' : '#ff7d6e', 12, 0),
      bar(`anger_${number}`, '#ffbf3f', 4, -9),
      caption(`power_${number}`, '', {
        x: (sign * BAR_WIDTH) / 2,
        y: -28,
        size: [BAR_WIDTH, 28],
        fontSize: 20,
        color: '#ffe14d',
        align: number === 1 ? 'left' : 'right',
      }),
    ]),
  ]);
};

/** Who fights against whom, at the upper edge: 96 high. */
export const teamsBoard = (): NodeSpec =>
  group(
    'teams',
    {
      top: 24,
      center: [0, undefined],
      size: [720, 96],
      parts: [use(BattleTeamInfoBoard, { barWidth: BAR_WIDTH })],
    },
    [side(1), side(2), picture('versus', 'icon/crossed-swords', { size: [44, 44], y: 4 })],
  );
