import { ChampionLO } from '#config/table/dungeons';
import { readJson } from '#runtime/readJson';
import { constNumber } from '../constants';
import { dayOf, renew } from '../days';
import type { Player } from '../Player';
import { part } from '../part';
import { addTries as add, recoverTries, spendTries } from '../recoveringTries';

const mostTries = () => constNumber('ChampionMaxCount', 10);
const recovery = () => constNumber('ChampionRecoveryCD', 1800);

/** A player's state in the tower. Times are server time in seconds. */
export const towerOf = part('Champion', () => ({
  /** The next floor to beat. */
  id: 1,
  /** Number of tries left. */
  count: mostTries(),
  /** When the recovery of the next try began. */
  since: 0,
  waited: 0,
  /** Day that `bought` belongs to. */
  day: 0,
  bought: 0,
  /** Floors whose chest was opened. */
  claimed: [] as number[],
  /** Uuids of the won battles by floor. The battles are stored for a week. */
  battles: {} as Record<number, string>,
}));

/** A player's state, with the tries that have recovered. */
export function climber(player: Player) {
  const state = towerOf(player);
  const { now } = player.world;
  recoverTries(state, mostTries(), recovery(), now);
  renew(state, 'day', dayOf(now), { bought: 0 });
  return state;
}

/** Adds tries from tickets or purchases. */
export const addTries = (player: Player, num: number): void =>
  add(climber(player), num, mostTries(), player.world.now);

export const useTry = (player: Player): void => spendTries(climber(player), 1, mostTries(), player.world.now);

/** Whether a floor has a chest. */
export const isTop = (floor: number): boolean =>
  readJson(ChampionLO.get(floor)?.achievementReward).length > 0;

/** The floor whose chest has to be opened before the next fight, if any. */
export function chestOf({ id, claimed }: { id: number; claimed: readonly number[] }): number | undefined {
  const passed = id - 1;
  return isTop(passed) && !claimed.includes(passed) ? passed : undefined;
}
