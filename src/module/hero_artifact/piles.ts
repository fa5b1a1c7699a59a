import { withValues } from '#module/gear/GearStore';
import type { HeroArtifact_GameDef_S2C } from '#proxy/proto/GameDefProto';

type Toy = HeroArtifact_GameDef_S2C;

/**
 * Joins equal toys to one record with their total count. Toys with an owner are kept separate, and so are those that
 * the laboratory has improved differently.
 */
export function pilesOf(toys: Iterable<Toy>, ownerOf = (_toy: Toy) => ''): Toy[] {
  const piles = new Map<string, Toy>();
  for (const toy of toys) {
    const key = ownerOf(toy) || `${toy.code}_${toy.level}`;
    const pile = piles.get(key);
    piles.set(key, pile ? withValues(pile, { num: pile.num + toy.num }) : toy);
  }
  return [...piles.values()];
}
