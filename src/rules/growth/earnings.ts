import type { Triple } from '#config/column/columns';
import { amountsOf } from '#config/column/rewards';
import { HangUpLO } from '#config/table/hangUp';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import type { Stand } from './adventure';

/** Share of a stage's reward that is earned with each minute. */
const MINUTE_SHARE = 0.02;
/** Seconds until the pot of idle earnings is full. */
export const POT_LIMIT = 12 * 3600;
/** Seconds until the pot can be claimed. */
export const MIN_CLAIM_TIME = 60;

/** Reward for passing a stage. */
export const passReward = (stage: number): Triple[] => amountsOf(HangUpLO.get(stage)?.passRewards);

/** A share of what a stage gives of some things, at least 1 of each. A stage beyond the last one counts as the last. */
export function shareOfReward(
  stage: number,
  share: number,
  things: readonly (readonly [type: number, code: number])[],
): Triple[] {
  return passReward(Math.min(HangUpLO.store.length, Math.max(1, Math.round(stage))))
    .filter(([type, code]) => things.some((thing) => thing[0] === type && thing[1] === code))
    .map(([type, code, num]) => [type, code, Math.max(1, Math.round(num * share))]);
}

/**
 * Idle earnings by type and code, as fractions. What isn't whole yet stays for the next claim, so frequent claims lose
 * nothing.
 */
export type Pot = Readonly<Record<string, number>>;

/** Minutes until one of the extra items comes in, such as the tries of a board: 30 a day. */
export const FIND_TIME = 48;

/**
 * The pot after `minutes` more in a stage. `moreCoins` are the player's extra coins in thousandths, `finds` the extra
 * items.
 */
export function earn(
  pot: Pot,
  stage: number,
  minutes: number,
  moreCoins = 0,
  finds: readonly number[] = [],
): Pot {
  const sums = { ...pot };
  for (const thing of passReward(stage)) {
    const [type, code, num] = thing;
    const key = `${type}_${code}`;
    const more = isCoins(thing) ? 1 + moreCoins / 1000 : 1;
    // Rounded, or fifty times 0.02 would stay a hair below 1.
    sums[key] = Number(((sums[key] ?? 0) + num * MINUTE_SHARE * minutes * more).toFixed(6));
  }
  for (const item of finds) {
    const key = `${EntityType.EEntityTypeItem}_${item}`;
    // Rounded up, or the 48th minute would stay a hair below 1.
    sums[key] = Math.ceil(((sums[key] ?? 0) + minutes / FIND_TIME) * 1e6 - 1e-3) / 1e6;
  }
  return sums;
}

/** The whole things in the pot, which can be claimed. */
export const claimable = (pot: Pot): Triple[] =>
  Object.entries(pot).flatMap(([key, num]) => {
    const [type, code] = key.split('_').map(Number);
    return num >= 1 ? [[type, code, Math.floor(num)] as const] : [];
  });

/** The fractions that stay in the pot after a claim. */
export const afterClaim = (pot: Pot): Pot =>
  Object.fromEntries(Object.entries(pot).map(([key, num]) => [key, Number((num % 1).toFixed(6))]));

/** Type and code of gold. */
export const GOLD = [EntityType.EEntityTypeMoney, Currency.EPropertyTypeGold] as const;

const isCoins = ([type]: Triple) => type === EntityType.EEntityTypeMoney;

/** Coins for winning a round: an equal part of the stage's coins. The last round brings the remainder as well. */
export function roundCoins({ stage, round }: Stand): Triple[] {
  const rounds = HangUpLO.get(stage)?.round?.length ?? 0;
  const shared = (num: number) => {
    const share = Math.floor(num / rounds);
    return round === rounds ? num - (rounds - 1) * share : share;
  };
  return passReward(stage)
    .filter(isCoins)
    .map(([type, code, num]) => [type, code, shared(num)]);
}

/** Coins for winning a round again: the earnings of one minute. */
export function coinsAgain(stage: number): Triple[] {
  return passReward(stage)
    .filter(isCoins)
    .map(([type, code, num]) => [type, code, Math.ceil(num * MINUTE_SHARE)]);
}

/** The reward for passing a stage, without the coins of its first `paidRounds` rounds, which the player has already. */
export function restOfReward(stage: number, paidRounds: number): Triple[] {
  const rounds = [...(HangUpLO.get(stage)?.round ?? [])].map((_, i) => i + 1);
  const unpaid = rounds.slice(paidRounds).flatMap((round) => roundCoins({ stage, round }));
  return [...unpaid, ...passReward(stage).filter((thing) => !isCoins(thing))];
}
