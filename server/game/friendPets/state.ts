import { constNumber } from '#config/constants';
import { Feature } from '#proxy/proto/CommonProto';
import type { TimesInfo_FriendPet_S2C } from '#proxy/proto/FriendPetProto';
import type { SClientCost_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { demand, ErrorCode } from '../../ErrorCode';
import { dayOf, renew } from '../days';
import type { Plain } from '../handlers';
import type { Player } from '../Player';
import { part } from '../part';
import { DailyTries } from '../tries/DailyTries';

/** A player's actions with a daily limit. */
const tries = {
  games: new DailyTries('FriendPetGames', () => constNumber('FriendPetInteractTimes')),
  calls: new DailyTries('FriendPetCalls', () => constNumber('FriendPetAskHelpTimes')),
  catches: new DailyTries('FriendPetCatches', () => constNumber('FriendPetCatchTimes'), {
    feature: Feature.FriendPet,
  }),
  rebellions: new DailyTries('FriendPetRebellions', () => constNumber('FriendPetRebelTimes')),
  rewardedLikes: new DailyTries('FriendPetLikes', () => constNumber('FriendPetLikeRewardCount')),
};
type Deed = keyof typeof tries;

export const petStateOf = part('FriendPet', () => ({
  /** Day that `asked` belongs to. */
  day: 0,
  /** Ids of the players asked for help today. */
  asked: [] as number[],
  /** Ids of the events whose letters were read. */
  read: [] as number[],
  /** Ids of the events whose letters were deleted. */
  deleted: [] as number[],
  /** When a neighbour last tried to catch the player while he was offline. */
  raidedDt: 0,
}));

export const triesLeft = (player: Player, deed: Deed): number => tries[deed].left(player);

/** Refuses an action without tries left. `countTry` then uses one, once the action has succeeded. */
export const demandTry = (player: Player, deed: Deed): void =>
  demand(triesLeft(player, deed) > 0, ErrorCode.NoTriesToday);

export const countTry = (player: Player, deed: Deed): void => tries[deed].use(player);

export const buyCatches = (player: Player, num: number): SClientCost_GameDef_S2C =>
  tries.catches.buy(player, num);

/** Ids of the players asked for help today. */
export function askedToday(player: Player): number[] {
  const state = petStateOf(player);
  renew(state, 'day', dayOf(player.world.now), { asked: [] });
  return state.asked;
}

export const timesInfo = (player: Player): Plain<TimesInfo_FriendPet_S2C> => ({
  interactTimes: triesLeft(player, 'games'),
  askHelpTimes: triesLeft(player, 'calls'),
  catchTimes: triesLeft(player, 'catches'),
  rebelTimes: triesLeft(player, 'rebellions'),
  askHelpIds: askedToday(player),
  buyCatchTimes: tries.catches.of(player).bought,
});
