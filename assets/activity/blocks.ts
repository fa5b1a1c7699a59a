import { type NodeSpec, use } from '#engine/prefab/build';
import { JumpBlock } from '#module/games/jump/JumpBlock';
import { model, picture } from '../component';

/** Factor from a size on the screen to the smaller scale in which `JumpBlock` expects its shape. */
const SHAPE_SCALE = 0.85 / 0.9;
/** Height of the centre of a block's top above its foot. */
const TOP_Y = 144 * SHAPE_SCALE;
const [DIAMOND, ELLIPSE] = [1, 0];
const DUST = 'activity/ui/71/spine/ui_xiangzizhuiluo/ui_xiangzizhuiluo';

/** Half axes of the blocks' tops on the screen, by kind of block. */
const tops: readonly (readonly [shape: number, across: number, along: number])[] = [
  [DIAMOND, 112, 62],
  [DIAMOND, 100, 57],
  [DIAMOND, 100, 57],
  [DIAMOND, 88, 50],
  [DIAMOND, 88, 50],
  [ELLIPSE, 83, 49],
  [ELLIPSE, 70, 41],
  [DIAMOND, 83, 47],
  [DIAMOND, 100, 57],
];

/** A block to jump on for each kind. */
export const blocks: readonly NodeSpec[] = tops.map(([typeShape, across, along], kind) => {
  const [a, b] = [across * SHAPE_SCALE, along * SHAPE_SCALE];
  const blockPosUse = [
    { x: -a, y: TOP_Y },
    { x: a, y: TOP_Y },
    { x: 0, y: TOP_Y + b },
    { x: 0, y: TOP_Y - b },
  ];
  return {
    name: `block_${kind}`,
    size: [280, 240],
    anchor: [0.5, 0],
    parts: [use(JumpBlock, { typeShape, a, b, blockPosUse })],
    children: [
      picture('cloud', 'thing/cloud', { size: [220, 134], y: 26, opacity: 200, active: false }),
      picture('iconBlock', `thing/block_${kind}`, { size: [280, 240], anchor: [0.5, 0], scale: 0.9 }),
      model('cloudSpine', DUST, { y: 20, active: false }),
      { name: 'mid', y: TOP_Y },
    ],
  };
});
