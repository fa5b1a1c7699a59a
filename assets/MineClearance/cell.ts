import { type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { MineItemComp } from '#module/MineClearance/items/MineItemComp';
import { caption, group, picture, skin, text } from '../component';

const SIZE = [127, 108] as const;

/** A cell of the maze, closed or with what lies there. */
export const mazeCell: NodeSpec = {
  name: 'mineItem',
  size: SIZE,
  active: false,
  parts: [use(MineItemComp), use(GameButton)],
  children: [
    group('face', { size: SIZE }, [
      skin('ground', 'tile_hidden', { size: SIZE }),
      picture('light', 'kit/glow', { size: [120, 104], opacity: 150, active: false }),
      picture('thing', '', { size: [66, 66], y: 2 }),
      text('num_lb', '', { size: [80, 60], fontSize: 46 }),
      skin('bossTag', 'tag_6', {
        size: [72, 30],
        y: -36,
        active: false,
        children: [caption('bossWord', 'BOSS', { size: [64, 28], fontSize: 20 })],
      }),
      picture('dot', 'kit/dot', { x: 54, y: 45, active: false }),
    ]),
    picture('bomb', 'thing/mine', { size: [66, 66], active: false }),
  ],
};
