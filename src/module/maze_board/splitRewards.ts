import type { Triple } from '#config/column/columns';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { RewardList } from '#framework/service/entity/RewardList';

const keyOf = (type: number, code: number, num: number) => `${type}_${code}_${num}`;

/** Parts what a turn has brought: what belongs to the prizes that it names, each once, and all the rest. */
export function splitRewards(
  entites: Iterable<BaseEntityDataLoader>,
  prizes: readonly Triple[],
): { plain: RewardList; prized: RewardList } {
  const wanted = prizes.map((prize) => keyOf(...prize));
  const split = { plain: new RewardList(), prized: new RewardList() };
  for (const entity of entites) {
    const place = wanted.indexOf(keyOf(entity.type, entity.code, entity.num));
    if (place >= 0) wanted.splice(place, 1);
    split[place < 0 ? 'plain' : 'prized'].addEntity(entity);
  }
  return split;
}
