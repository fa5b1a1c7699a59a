import { Feature } from '#proxy/proto/CommonProto';
import type { TimesInfo_FriendPet_S2C } from '#proxy/proto/FriendPetProto';
import type { SClientCost_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { demand, ErrorCode } from '../../ErrorCode';
import { buyTries } from '../buyTries';
import { constNumber } from '../constants';
import { dayOf, renew } from '../days';
import type { Plain } from '../handlers';
import type { Player } from '../Player';
import { part } from '../part';

/** Constants with the daily limits of a player's actions. */
const limits = {
  games: 'FriendPetInteractTimes',
  calls: 'FriendPetAskHelpTimes',
  catches: 'FriendPetCatchTimes',
  rebellions: 'FriendPetRebelTimes',
  rewardedLikes: 'FriendPetLikeRewardCount',
} as const;
type Deed = keyof typeof limits;

export const petStateOf = part('FriendPet', () => ({
  /** Day that the counts belong to. */
  day: 0,
  /** Number of free tries used, by action. */
  done: {} as Partial<Record<Deed, number>>,
  boughtCatches: 0,
  /** Number of bought tries left. They don't expire. */
  moreCatches: 0,
  /** Ids of the players asked for help today. */
  asked: [] as number[],
  /** Ids of the events whose letters were read. */
  read: [] as number[],
  /** Ids of the events whose letters were deleted. */
  deleted: [] as number[],
  /** When a neighbour last tried to catch the player while he was offline. */
  raidedDt: 0,
}));

function today(player: Player) {
  const state = petStateOf(player);
  renew(state, 'day', dayOf(player.world.now), { done: {}, boughtCatches: 0, asked: [] });
  return state;
}

function freeLeft(player: Player, deed: Deed): number {
  const most = constNumber(limits[deed]);
  return Math.max(0, most - (today(player).done[deed] ?? 0));
}

export const triesLeft = (player: Player, deed: Deed): number =>
  freeLeft(player, deed) + (deed === 'catches' ? today(player).moreCatches : 0);

/** Refuses an action without tries left. `countTry` then uses one, once the action has succeeded. */
export const demandTry = (player: Player, deed: Deed): void =>
  demand(triesLeft(player, deed) > 0, ErrorCode.NoTriesToday);

/** Uses a try, free ones first. */
export function countTry(player: Player, deed: Deed): void {
  const state = today(player);
  if (deed === 'catches' && !freeLeft(player, deed)) state.moreCatches--;
  else state.done[deed] = (state.done[deed] ?? 0) + 1;
}

export function buyCatches(player: Player, num: number): SClientCost_GameDef_S2C {
  const state = today(player);
  const cost = buyTries(player, Feature.FriendPet, state.boughtCatches, num);
  state.boughtCatches += num;
  state.moreCatches += num;
  return cost;
}

/** Ids of the players asked for help today. */
export const askedToday = (player: Player): number[] => today(player).asked;

export const timesInfo = (player: Player): Plain<TimesInfo_FriendPet_S2C> => ({
  interactTimes: triesLeft(player, 'games'),
  askHelpTimes: triesLeft(player, 'calls'),
  catchTimes: triesLeft(player, 'catches'),
  rebelTimes: triesLeft(player, 'rebellions'),
  askHelpIds: askedToday(player),
  buyCatchTimes: today(player).boughtCatches,
});
