import { constNumber } from '#config/constants';
import { ChampionLO } from '#config/table/dungeons';
import { Feature } from '#proxy/proto/CommonProto';
import { readJson } from '#runtime/readJson';
import { part } from '../part';
import { RecoveringTries } from '../tries/RecoveringTries';

export const towerTries = new RecoveringTries(
  'Champion',
  () => constNumber('ChampionMaxCount', 10),
  () => constNumber('ChampionRecoveryCD', 1800),
  { feature: Feature.Champion },
);

/** A player's state in the tower. */
export const towerOf = part('Champion', () => ({
  /** The next floor to beat. */
  id: 1,
  /** Floors whose chest was opened. */
  claimed: [] as number[],
  /** Uuids of the won battles by floor. The battles are stored for a week. */
  battles: {} as Record<number, string>,
}));

/** Whether a floor has a chest. */
export const isTop = (floor: number): boolean =>
  readJson(ChampionLO.get(floor)?.achievementReward).length > 0;

/** The floor whose chest has to be opened before the next fight, if any. */
export function chestOf({ id, claimed }: { id: number; claimed: readonly number[] }): number | undefined {
  const passed = id - 1;
  return isTop(passed) && !claimed.includes(passed) ? passed : undefined;
}
