import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { type NodeSpec, use } from '#engine/prefab/build';
import { ActView1023ItemComp } from '#module/snow/items/ActView1023ItemComp';
import { boardPage, caption, group, picture, rankPlace } from '../../../../component';
import { contestFoot, dayClock } from '../../../contest';

const FACE_SIDE = 132;

/** Places of the seats around the table. */
const seats = [
  [0, 262],
  [-224, 152],
  [224, 152],
  [-252, -64],
  [252, -64],
  [-150, -272],
  [150, -272],
] as const;

const seat = ([x, y]: readonly [number, number], i: number): NodeSpec => {
  const place = rankPlace(
    `ActView99Item${i + 1}`,
    picture('rankFace', '', { size: [FACE_SIDE, FACE_SIDE], y: 26 }),
    {
      x,
      y,
      size: [176, 196],
    },
  );
  // The animals look to the left, so the tag with the rank stands to the right, behind their heads.
  const parts = (place.children ?? []).map((part) =>
    part && part.name === 'rankTag' ? { ...part, x: 58 } : part,
  );
  const medal = picture('rankMedal', '', { size: [56, 56], x: 72, y: 70 });
  return { ...place, parts: [use(ActView1023ItemComp)], children: [...parts, medal] };
};

const meal = group('bg_black', { size: [4000, 4000], active: false, parts: [use(BlockInputEvents)] }, [
  picture('mealVeil', 'kit/veil', { size: [4000, 4000], color: '#0e1422', opacity: 170 }),
  picture('mealGlow', 'kit/glow_gold', { size: [620, 620] }),
  picture('sp_use', 'icon/poultry-leg', { size: [300, 300] }),
  caption('tips', '再次点击可关闭动画', { size: [500, 40], y: -260, fontSize: 26 }),
]);

export default boardPage('Actview1023', 'hall', [
  group('feast', { y: -10 }, [
    picture('table', 'thing/table', { size: [400, 372], y: -30 }),
    picture('dish', 'icon/poultry-leg', { size: [168, 168], y: -20 }),
    ...seats.map(seat),
  ]),
  dayClock({ bottom: 164, center: [0, undefined] }),
  ...contestFoot('ColorBtn', '吃烤鸡'),
  meal,
]);
