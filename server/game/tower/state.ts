import { ConstLO } from '#config/table/ConstLO';
import { ChampionLO } from '#config/table/dungeons';
import { triesNow } from '#rules/growth/tries';
import { readJson } from '#runtime/readJson';
import { bringBack, dayOf, renew } from '../days';
import type { Player } from '../Player';
import { part } from '../part';

const constant = (key: string, usual: number) => Number(ConstLO.get(key)?.constValue) || usual;
const mostTries = () => constant('ChampionMaxCount', 10);
const recovery = () => constant('ChampionRecoveryCD', 1800);

/** What the server keeps of each climber. Times are in server seconds. */
export const own = part('Champion', () => ({
  /** The floor to fight for next. */
  id: 1,
  count: mostTries(),
  /** Since when the next try is on its way. */
  since: 0,
  /** Tries that were bought on this day. */
  day: 0,
  bought: 0,
  /** The floors whose chests are open. */
  claimed: [] as number[],
  /** The battles that he has won, by their floors. They are kept for a week. */
  battles: {} as Record<number, string>,
}));

/** His record with the tries that have come back since. */
export function climber(player: Player) {
  const state = own(player);
  const { now } = player.world;
  bringBack(state, now, 'since');
  Object.assign(state, triesNow(state, mostTries(), recovery(), now));
  renew(state, 'day', dayOf(now), { bought: 0 });
  return state;
}

export const isTop = (floor: number): boolean =>
  readJson(ChampionLO.get(floor)?.achievementReward).length > 0;

/** The chest that has to be opened before he may climb on. */
export function chestOf({ id, claimed }: { id: number; claimed: readonly number[] }): number | undefined {
  const passed = id - 1;
  return isTop(passed) && !claimed.includes(passed) ? passed : undefined;
}
