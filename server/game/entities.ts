import type { Rewards } from '#config/column/rewards';
import { EntityType } from '#proxy/proto/CommonProto';
import {
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
  SCost_GameDef_S2C,
  SReward_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import { atStage } from '#rules/growth/stageShares';
import { demand, ErrorCode } from '../ErrorCode';
import { own as adventureOf } from './adventure/state';
import type { Player } from './Player';

/** So many of a thing, as the data tables write it. */
export type Amount = readonly [type: EntityType, code: number, num: number];

/** What a row gives or costs. */
export function amountsOf(column: Rewards | undefined): Amount[] {
  return [...(column?.entites ?? [])].map(({ type, code, num }) => [type, code, num]);
}

/** So many times as much of each. */
export function times(amounts: readonly Amount[], factor: number): Amount[] {
  return amounts.map(([type, code, num]) => [type, code, num * factor]);
}

/** As messages show them. */
export function asRecords(amounts: readonly Amount[]): { type: number; code: number; num: number }[] {
  return amounts.map(([type, code, num]) => ({ type, code, num }));
}

/** How a kind of thing is given and taken. */
export interface EntityKind {
  /** Adds to what the player has, and to what the client is told. */
  give(player: Player, code: number, num: number, reward: SClientReward_GameDef_S2C): void;
  /** Once all is given: for what a later gift may have changed. */
  describe?(player: Player, reward: SClientReward_GameDef_S2C): void;
  /** Kinds without a count cannot be spent. */
  count?(owner: Pick<Player, 'role'>, code: number): number;
  take?(player: Player, code: number, num: number, cost: SClientCost_GameDef_S2C): void;
}

/** Each module adds the kinds that it keeps. */
export const entityKinds: Partial<Record<EntityType, EntityKind>> = {};

/** What the player would get now for shares of a stage's reward. All else stays as it is. */
export const worthNow = (player: Player, amounts: Iterable<Amount>): Amount[] =>
  [...amounts].map((amount) => atStage(amount, adventureOf(player).record) as Amount);

/** Gives all of it, and answers what the reply tells as `clientReward`. */
export function give(player: Player, amounts: Iterable<Amount>): SClientReward_GameDef_S2C {
  const reward = new SClientReward_GameDef_S2C();
  for (const [type, code, num] of worthNow(player, amounts)) {
    const kind = entityKinds[type];
    if (!(num >= 0)) player.world.log(`Nobody is given less than nothing: ${num} of ${type} ${code}`);
    else if (kind) kind.give(player, code, num, reward);
    else player.world.log(`Nobody keeps what was given: ${EntityType[type]} ${code}`);
  }
  for (const kind of Object.values(entityKinds)) kind.describe?.(player, reward);
  return reward;
}

export function canPay(player: Player, amounts: Iterable<Amount>): boolean {
  return sums(amounts).every(([type, code, num]) => (entityKinds[type]?.count?.(player, code) ?? 0) >= num);
}

/** Takes all of it or, by a refusal, nothing. Answers what the reply tells as `clientCost`. */
export function take(player: Player, amounts: Iterable<Amount>): SClientCost_GameDef_S2C {
  const all = sums(amounts);
  demand(canPay(player, all), ErrorCode.NotEnough);
  const cost = new SClientCost_GameDef_S2C();
  for (const [type, code, num] of all) entityKinds[type]?.take?.(player, code, num, cost);
  return cost;
}

/** Each thing once, however often it is named. */
export function sums(amounts: Iterable<Amount>): Amount[] {
  const byThing = new Map<string, Amount>();
  for (const [type, code, num] of amounts) {
    demand(Number.isSafeInteger(num) && num >= 0);
    const key = `${type}_${code}`;
    byThing.set(key, [type, code, num + (byThing.get(key)?.[2] ?? 0)]);
  }
  return [...byThing.values()];
}

/** A kind of which only the number matters: money, experience, items. */
export function countedKind(
  type: EntityType,
  list: 'money' | 'exp' | 'items',
  countsOf: (owner: Pick<Player, 'role'>) => Record<number, number>,
): EntityKind {
  const add = (player: Player, code: number, num: number) => {
    const counts = countsOf(player);
    counts[code] = (counts[code] ?? 0) + num;
    if (!counts[code]) delete counts[code];
  };
  return {
    give(player, code, num, reward) {
      add(player, code, num);
      reward[list].add(Object.assign(new SReward_GameDef_S2C(), { type, code, num }));
    },
    count: (player, code) => countsOf(player)[code] ?? 0,
    take(player, code, num, cost) {
      add(player, code, -num);
      cost[list].add(Object.assign(new SCost_GameDef_S2C(), { type, code, num }));
    },
  };
}
