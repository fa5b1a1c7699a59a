import { type NodeSpec, use } from '#engine/prefab/build';
import { CanyonFormationHeroItemItem } from '#module/canyon/items/CanyonFormationHeroItemItem';
import { caption, itemCell, picture, share } from '../component';

const SIDE = share(5);

/** A hero who can join the team, five in a row. */
export const teamHeroCell: NodeSpec = {
  name: 'teamHero',
  size: [SIDE, SIDE],
  parts: [use(CanyonFormationHeroItemItem)],
  children: [
    itemCell('heroCell', { side: SIDE }),
    caption('levelText', '', { size: [SIDE - 12, 28], y: 18 - SIDE / 2, fontSize: 21 }),
    picture('chosen', 'kit/tick', { x: SIDE / 2 - 16, y: SIDE / 2 - 14 }),
  ],
};
