import type { Triple } from '#config/column/columns';
import { EntityType } from '#proxy/proto/CommonProto';
import {
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
  SCost_GameDef_S2C,
  SReward_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import { sumUp } from '#rules/growth/costs';
import { atStage } from '#rules/growth/stageShares';
import { demand, ErrorCode } from '../ErrorCode';
import { adventureOf } from './adventure/state';
import type { Player } from './Player';
import type { Owner } from './part';

export { amountsOf } from '#config/column/rewards';
export { times } from '#rules/growth/costs';

/** A number of items, money or other things. */
export type Amount = Triple;

/** Converts amounts to the form used in messages. */
export function asRecords(amounts: readonly Amount[]): { type: number; code: number; num: number }[] {
  return amounts.map(([type, code, num]) => ({ type, code, num }));
}

/** How things of one kind are given, counted and taken. */
export interface EntityKind {
  /** Adds things to the player's, and to the reward shown by the client. */
  give(player: Player, code: number, num: number, reward: SClientReward_GameDef_S2C): void;
  /** Called after everything was given, to add details that a later gift may still have changed. */
  describe?(player: Player, reward: SClientReward_GameDef_S2C): void;
  /** Number that the player has. Kinds without this can't be spent. */
  count?(owner: Owner, code: number): number;
  take?(player: Player, code: number, num: number, cost: SClientCost_GameDef_S2C): void;
}

/** Filled by the modules that store these things. */
export const entityKinds: { [type: number]: EntityKind | undefined } = {};

/** Converts amounts given as shares of a stage's reward, by the player's stage. Others stay unchanged. */
export const worthNow = (player: Player, amounts: Iterable<Amount>): Amount[] =>
  [...amounts].map((amount) => atStage(amount, adventureOf(player).record));

/**
 * Gives amounts to a player, and returns the reply's `clientReward`. What can't be given is left out and logged; for
 * commands of developers (`isTyped`), who may have mistyped its code, it is refused.
 */
export function give(player: Player, amounts: Iterable<Amount>, isTyped = false): SClientReward_GameDef_S2C {
  const reward = new SClientReward_GameDef_S2C();
  for (const [type, code, num] of worthNow(player, amounts)) {
    const kind = entityKinds[type];
    if (!(num >= 0)) player.world.log(`Can't give a negative number: ${num} of ${EntityType[type]} ${code}`);
    else if (kind) {
      try {
        kind.give(player, code, num, reward);
      } catch (error) {
        if (isTyped) throw error;
        // A thing that the tables no longer have must not keep the player from the others, which may have been paid.
        player.world.log(`Can't give ${num} of ${EntityType[type]} ${code}: ${(error as Error).message}`);
      }
    } else player.world.log(`No module stores ${EntityType[type]} ${code}, so it wasn't given`);
  }
  for (const kind of Object.values(entityKinds)) kind?.describe?.(player, reward);
  return reward;
}

/** Number of something that a player or neighbour has. */
export const countOf = (owner: Owner, type: EntityType, code: number): number =>
  entityKinds[type]?.count?.(owner, code) ?? 0;

export function canPay(player: Player, amounts: Iterable<Amount>): boolean {
  return sums(amounts).every(([type, code, num]) => countOf(player, type, code) >= num);
}

/** Takes amounts from a player, and returns the reply's `clientCost`. Refused as a whole if the player lacks any. */
export function take(player: Player, amounts: Iterable<Amount>): SClientCost_GameDef_S2C {
  const costs = sums(amounts);
  demand(canPay(player, costs), ErrorCode.NotEnough);
  const cost = new SClientCost_GameDef_S2C();
  for (const [type, code, num] of costs) entityKinds[type]?.take?.(player, code, num, cost);
  return cost;
}

/** Merges amounts of the same thing. */
export function sums(amounts: Iterable<Amount>): Amount[] {
  const all = [...amounts];
  demand(all.every(([, , num]) => Number.isSafeInteger(num) && num >= 0));
  return sumUp(all);
}

/** Changes the number of one thing. Things of which none is left are forgotten. */
export function changeCount(counts: Record<number, number>, code: number, num: number): void {
  counts[code] = (counts[code] ?? 0) + num;
  if (!counts[code]) delete counts[code];
}

/** A kind whose things are only counted: money, experience, items. */
export function countedKind(
  type: EntityType,
  list: 'money' | 'exp' | 'items',
  countsOf: (owner: Owner) => Record<number, number>,
): EntityKind {
  return {
    give(player, code, num, reward) {
      changeCount(countsOf(player), code, num);
      reward[list].add(Object.assign(new SReward_GameDef_S2C(), { type, code, num }));
    },
    count: (player, code) => countsOf(player)[code] ?? 0,
    take(player, code, num, cost) {
      changeCount(countsOf(player), code, -num);
      cost[list].add(Object.assign(new SCost_GameDef_S2C(), { type, code, num }));
    },
  };
}
