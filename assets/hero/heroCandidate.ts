import { type NodeSpec, use } from '#engine/prefab/build';
import { HeroFormationViewHeroItemComponent } from '#module/formation/items/HeroFormationViewHeroItemComponent';
import { heroBagCell } from './heroBagCell';

/** A hero who can join a team. */
export const heroCandidate: NodeSpec = {
  ...heroBagCell,
  name: 'candidate',
  parts: [use(HeroFormationViewHeroItemComponent), ...(heroBagCell.parts ?? [])],
};
