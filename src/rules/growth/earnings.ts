import type { Triple } from '#config/column/columns';
import { HangUpLO } from '#config/table/hangUp';
import { EntityType } from '#proxy/proto/CommonProto';
import type { Stand } from './adventure';

/** So much of a stage's reward comes in with each minute. */
const SHARE = 0.02;
/** The pot is full after so many seconds. */
export const POT_LIMIT = 12 * 3600;
/** It can be claimed after so many. */
export const LEAST_CLAIM = 60;

/** What passing a stage gives. */
export function passReward(stage: number): Triple[] {
  const { entites = [] } = HangUpLO.get(stage)?.passRewards ?? {};
  return [...entites].map(({ type, code, num }) => [type, code, num]);
}

/**
 * What has come in, in fractions, by type and code. Whoever claims every minute loses nothing: what isn't whole yet
 * stays for the next time.
 */
export type Pot = Readonly<Record<string, number>>;

/** Minutes for one of the items that come in beside the rest, such as the tries of a board: 30 a day. */
export const FIND_TIME = 48;

/**
 * The pot after so many more minutes in a stage. Some players get so many thousandths more coins, or items that come in
 * beside the rest.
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
    sums[key] = Number(((sums[key] ?? 0) + num * SHARE * minutes * more).toFixed(6));
  }
  for (const item of finds) {
    const key = `${EntityType.EEntityTypeItem}_${item}`;
    // Rounded up, or the 48th minute would stay a hair below 1.
    sums[key] = Math.ceil(((sums[key] ?? 0) + minutes / FIND_TIME) * 1e6 - 1e-3) / 1e6;
  }
  return sums;
}

/** What can be claimed of it: whole things. */
export const claimable = (pot: Pot): Triple[] =>
  Object.entries(pot).flatMap(([key, num]) => {
    const [type, code] = key.split('_').map(Number);
    return num >= 1 ? [[type, code, Math.floor(num)] as const] : [];
  });

/** What stays in it after a claim. */
export const afterClaim = (pot: Pot): Pot =>
  Object.fromEntries(Object.entries(pot).map(([key, num]) => [key, Number((num % 1).toFixed(6))]));

const isCoins = ([type]: Triple) => type === EntityType.EEntityTypeMoney;

/** The coins of a stage are shared out among its rounds; the last one brings what is left over. */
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

/** Rounds that are won again bring a few coins, and nothing else. */
export function coinsAgain(stage: number): Triple[] {
  return passReward(stage)
    .filter(isCoins)
    .map(([type, code, num]) => [type, code, Math.ceil(num * SHARE)]);
}

/** What passing a stage gives, but for the coins of its first so many rounds, which have been paid. */
export function restOfReward(stage: number, paidRounds: number): Triple[] {
  const rounds = [...(HangUpLO.get(stage)?.round ?? [])].map((_, i) => i + 1);
  const unpaid = rounds.slice(paidRounds).flatMap((round) => roundCoins({ stage, round }));
  return [...unpaid, ...passReward(stage).filter((thing) => !isCoins(thing))];
}
