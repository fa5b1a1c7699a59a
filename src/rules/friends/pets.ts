import type { Triple } from '#config/column/columns';
import { ConstLO } from '#config/table/ConstLO';
import type { FriendPetInteractLO } from '#config/table/friends';
import { Feature } from '#proxy/proto/CommonProto';
import { readJson } from '#runtime/readJson';
import { pickAny } from '../draw/pick';
import { claimable, earn } from '../growth/earnings';
import { openingStage } from '../growth/openings';
import { GOLD, shareOf } from './treats';

const MINUTE = 60;
/** Of what the player's stage gives: what a game brings of things that have no number in its row. */
const GAME = 0.02;

const number = (key: string) => Number(ConstLO.get(key)?.constValue) || 0;

/** How long a pet works for its master, in seconds. */
export const workTime = (): number => number('FriendPetWorkTime');

/** Whether somebody at this stage of the adventure has pets, and may be caught. */
export const hasPets = (stage: number): boolean => stage > openingStage(Feature.FriendPet);

/** The stages after which one more pet finds room. */
export const petPlaces = (): readonly number[] => readJson(ConstLO.get('FriendMaxPetNum')?.constValue);

export const openPlaces = (stage: number): number => petPlaces().filter((needed) => needed < stage).length;

/**
 * What somebody's work brings to his master or, with `isMaster` off, to himself: a share of the gold that his stage earns
 * him meanwhile, which he keeps.
 */
export function workPay(stage: number, seconds: number, isMaster: boolean): Triple[] {
  const [master = 0, pet = 0] = readJson<readonly number[]>(
    ConstLO.get('FriendPetWorkMasterPetGet')?.constValue,
  );
  const share = ((isMaster ? master : pet) / 1000) * (number('FriendPetWorkRewardMultip') / 1000);
  const worked = Math.min(seconds, workTime());
  return claimable(earn({}, stage, (share * worked) / MINUTE)).filter(
    ([type, code]) => type === GOLD[0] && code === GOLD[1],
  );
}

/** What a game brings: one thing of each of its pools. `luck`, from 0 to below 1, draws them. */
export function gameTreats(row: FriendPetInteractLO, stage: number, luck: number): Triple[] {
  const pools = readJson(row.poolRewards) as readonly (readonly Triple[])[];
  return pools.flatMap((pool) => {
    const [type, code, num] = pickAny(pool, luck) ?? [0, 0, 0];
    if (num) return [[type, code, num] as const];
    return type ? shareOf(stage, GAME, [[type, code]]) : [];
  });
}
