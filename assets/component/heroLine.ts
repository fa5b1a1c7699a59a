import { HeroLine, HeroPlace } from '#component/hero/HeroLine';
import { type NodeSpec, use } from '#engine/prefab/build';
import { type Place, picture, row, skin } from '../kit';
import { itemCell } from './itemCell';

const PLACES = 5;
const GAP = 10;

/** The five places of a team, side by side. Its `HeroLine` takes the heroes. */
export function heroLine(name: string, { side = 96, ...place }: Place & { side?: number } = {}): NodeSpec {
  const places = Array.from({ length: PLACES }, (_, i): NodeSpec => {
    const mark = skin('emptyMark', 'cell_0', {
      size: [side, side],
      children: [picture('emptyPlus', 'kit/plus', { size: [side * 0.3, side * 0.3], opacity: 90 })],
    });
    return {
      name: `place${i + 1}`,
      size: [side, side],
      parts: [use(HeroPlace)],
      children: [mark, itemCell('hero', { side, tappable: true })],
    };
  });
  const size = [PLACES * side + (PLACES - 1) * GAP, side] as const;
  return row(name, { ...place, size, gap: GAP, parts: [use(HeroLine)] }, places);
}
