import { type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { HeroBagViewItem } from '#module/hero/items/HeroBagViewItem';
import { caption, group, picture, share, skin, starRow } from '../component';

const [WIDTH, HEIGHT] = [share(4), 212];

/** One of the player's heroes, or the shards of which one can be made. */
export const heroBagCell: NodeSpec = {
  name: 'heroBagCell',
  size: [WIDTH, HEIGHT],
  parts: [use(HeroBagViewItem), use(GameButton)],
  children: [
    skin('itemBg', 'cell_0', { size: [WIDTH, HEIGHT] }),
    picture('heroIcon', '', { size: [104, 104], y: 20 }),
    picture('professionIcon', '', { size: [34, 34], x: 24 - WIDTH / 2, y: HEIGHT / 2 - 24 }),
    caption('heroLevel', '', { size: [WIDTH - 54, 30], x: 17, y: HEIGHT / 2 - 24, fontSize: 21 }),
    group('starPlace', { y: -41, scale: 0.6 }, [starRow('heroStars', { gap: -5 })]),
    group('chips', { size: [WIDTH - 20, 32], y: HEIGHT / 2 - 24, active: false }, [
      caption('chipNum', '', { size: [WIDTH - 24, 30], fontSize: 22 }),
    ]),
    // Long names take two lines.
    caption('heroName', '', { size: [WIDTH - 12, 48], y: 31 - HEIGHT / 2, fontSize: 21 }),
    skin('onPosImg', 'tag_2', {
      size: [62, 30],
      x: 38 - WIDTH / 2,
      y: HEIGHT / 2 - 60,
      active: false,
      children: [caption('onPosTxt', '上阵', { size: [54, 26], fontSize: 19 })],
    }),
    skin('compoundImg', 'tag_5', {
      size: [WIDTH - 30, 32],
      y: -36,
      active: false,
      children: [caption('compoundTxt', '可合成', { size: [WIDTH - 44, 28], fontSize: 19 })],
    }),
    picture('redNode', 'kit/dot', { x: WIDTH / 2 - 8, y: HEIGHT / 2 - 8, active: false }),
  ],
};
