import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { RewardList } from '#framework/service/entity/RewardList';

type Thing = Pick<BaseEntityDataLoader, 'type' | 'code' | 'num'>;
const keyOf = ({ type, code, num }: Thing) => `${type}_${code}_${num}`;

/** Splits the gains of a turn into those that match one of the `prizes`, each once, and the others. */
export function splitRewards(
  entites: Iterable<BaseEntityDataLoader>,
  prizes: Iterable<Thing>,
): { plain: RewardList; prized: RewardList } {
  const prizeKeys = Array.from(prizes, keyOf);
  const split = { plain: new RewardList(), prized: new RewardList() };
  for (const entity of entites) {
    const place = prizeKeys.indexOf(keyOf(entity));
    if (place >= 0) prizeKeys.splice(place, 1);
    split[place < 0 ? 'plain' : 'prized'].addEntity(entity);
  }
  return split;
}
