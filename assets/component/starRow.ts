import { HeroStarComponent } from '#component/ui/star/HeroStarComponent';
import { LayoutAlign, LayoutType } from '#engine/layout/Layout';
import { type NodeSpec, use } from '#engine/prefab/build';
import { at, type Place, picture } from '../kit';

const STAR_SIDE = 40;

/** The five places for stars. The row is as wide as the stars that show. */
export function starRow(name = 'heroStarBig', options: Place & { gap?: number } = {}): NodeSpec {
  const { gap = -4, ...place } = options;
  const stars = [0, 1, 2, 3, 4].map((i) =>
    picture(`star${i}`, '', { size: [STAR_SIDE, STAR_SIDE], active: false }),
  );
  const layout = {
    type: LayoutType.Horizontal,
    spacingX: gap,
    justify: LayoutAlign.Center,
    fitContent: true,
  };
  return {
    name,
    size: [0, STAR_SIDE],
    ...at(place),
    layout,
    parts: [use(HeroStarComponent)],
    children: stars,
  };
}
