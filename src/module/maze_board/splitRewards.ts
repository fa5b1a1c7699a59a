import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { RewardList } from '#framework/service/entity/RewardList';

type Thing = Pick<BaseEntityDataLoader, 'type' | 'code' | 'num'>;
const keyOf = ({ type, code, num }: Thing) => `${type}_${code}_${num}`;

/** Parts what a turn has brought: what belongs to the prizes that it names, each once, and all the rest. */
export function splitRewards(
  entites: Iterable<BaseEntityDataLoader>,
  prizes: Iterable<Thing>,
): { plain: RewardList; prized: RewardList } {
  const wanted = Array.from(prizes, keyOf);
  const split = { plain: new RewardList(), prized: new RewardList() };
  for (const entity of entites) {
    const place = wanted.indexOf(keyOf(entity));
    if (place >= 0) wanted.splice(place, 1);
    split[place < 0 ? 'plain' : 'prized'].addEntity(entity);
  }
  return split;
}
