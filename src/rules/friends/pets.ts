import type { Triple } from '#config/column/columns';
import { constJson, constNumber } from '#config/constants';
import type { FriendPetInteractLO } from '#config/table/friends';
import { Feature } from '#proxy/proto/CommonProto';
import { readJson } from '#runtime/readJson';
import { pickAny } from '../draw/pick';
import { claimable, earn, GOLD, shareOfReward } from '../growth/earnings';
import { openingStage } from '../growth/openings';

const MINUTE = 60;
/** Share of a stage's reward that a game gives of things without an amount in its row. */
const GAME_SHARE = 0.02;

/** Seconds that a pet works for its master. */
export const workTime = (): number => constNumber('FriendPetWorkTime');

/** Whether a player at this stage of the adventure can have pets, and can be caught as one. */
export const hasPets = (stage: number): boolean => stage > openingStage(Feature.FriendPet);

/** The stages after which a player has room for one more pet. */
export const petPlaces = (): readonly number[] => constJson('FriendMaxPetNum');

export const openPlaces = (stage: number): number => petPlaces().filter((needed) => needed < stage).length;

/**
 * Gold that a pet's work brings its master or, if `isMaster` is false, the pet: a share of what the pet's stage earns
 * in that time. The pet keeps its own earnings as well.
 */
export function workPay(stage: number, seconds: number, isMaster: boolean): Triple[] {
  const [master = 0, pet = 0] = constJson<readonly number[]>('FriendPetWorkMasterPetGet');
  const share = ((isMaster ? master : pet) / 1000) * (constNumber('FriendPetWorkRewardMultip') / 1000);
  const worked = Math.min(seconds, workTime());
  return claimable(earn({}, stage, (share * worked) / MINUTE)).filter(
    ([type, code]) => type === GOLD[0] && code === GOLD[1],
  );
}

/** Rewards of a game: one thing from each of its pools. `luck`, from 0 to below 1, draws them. */
export function gameTreats(row: FriendPetInteractLO, stage: number, luck: number): Triple[] {
  const pools = readJson(row.poolRewards) as readonly (readonly Triple[])[];
  return pools.flatMap((pool) => {
    const [type, code, num] = pickAny(pool, luck) ?? [0, 0, 0];
    if (num) return [[type, code, num] as const];
    return type ? shareOfReward(stage, GAME_SHARE, [[type, code]]) : [];
  });
}
