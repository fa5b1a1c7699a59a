import type { EntityLike } from '#framework/service/entity/EntityTypes';
import { floorChallenge, floorsNow } from '#rules/activities/floors';
import { i18n } from '#runtime/i18n';
import { ActivityModule } from '../ActivityModule';

/** A row on the ranking's page of rewards. */
export interface FloorReward {
  readonly targetDesc: string;
  readonly rewards: readonly EntityLike[];
  readonly additionData: { readonly id: number };
  readonly isReceive: boolean;
}

/** Returns the current rewards of a challenge's floors, lowest first; none while it doesn't run. */
export function floorRewards(code: number): FloorReward[] {
  const part = ActivityModule.Ins.read(code, floorChallenge);
  const floors = (part && floorsNow(part)) ?? [];
  return floors
    .map(({ floor: id, gifts }) => ({
      targetDesc: i18n('第${0}层', id),
      rewards: gifts,
      additionData: { id },
      isReceive: false,
    }))
    .sort((a, b) => a.additionData.id - b.additionData.id);
}
