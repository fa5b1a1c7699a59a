import { Ladder } from '#component/ui/row/Ladder';
import { type NodeSpec, use } from '#engine/prefab/build';
import { card, centred, group, INNER, look, type Place, picture, pressable, share, text } from '../kit';
import { sectionBar } from './bars';

const HEIGHT = 164;
const BAR_LEFT = 118;
const BAR_RIGHT = 52;

/** A value on a gold disc, and chests along a bar. Its `Ladder` takes a `LadderData`. */
export function ladder(name: string, steps: number, place: Place = {}): NodeSpec {
  const width = place.size?.[0] ?? INNER;
  const length = width - BAR_LEFT - BAR_RIGHT;
  const start = BAR_LEFT - width / 2;
  const step = (i: number): NodeSpec => ({
    name: `ladderStep${i}`,
    x: start + (length * (i + 1)) / steps,
    y: 6,
    size: [Math.min(80, share(steps, length, 0)), 140],
    parts: pressable(),
    children: [
      picture('glow', 'kit/glow_gold', { size: [150, 150], y: 22, active: false }),
      picture('chest', 'thing/chest', { size: [64, 64], y: 22 }),
      picture('dot', 'kit/dot', { x: 34, y: 56, active: false }),
      picture('tick', 'kit/tick', { size: [34, 34], x: 14, y: 4, active: false }),
      text('number', '', { size: [72, 28], y: -56, fontSize: 22 }),
    ],
  });
  return card(name, { ...centred(place), size: [width, HEIGHT], parts: [use(Ladder, { count: steps })] }, [
    picture('ladderDisc', 'kit/round_gold', { size: [88, 92], x: 62 - width / 2, y: 10 }),
    text('ladderValue', '', { size: [72, 46], x: 62 - width / 2, y: 13, fontSize: 36, color: '#6b3a10' }),
    text('ladderCaption', '', {
      size: [112, 28],
      x: 62 - width / 2,
      y: -58,
      fontSize: 20,
      color: look.quiet,
    }),
    sectionBar('ladderBar', { size: [length, 22], x: start + length / 2, y: -24 }),
    group(
      'ladderSteps',
      {},
      Array.from({ length: steps }, (_, i) => step(i)),
    ),
  ]);
}
