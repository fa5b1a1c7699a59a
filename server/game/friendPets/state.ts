import { constNumber } from '#config/constants';
import { Feature } from '#proxy/proto/CommonProto';
import type { TimesInfo_FriendPet_S2C } from '#proxy/proto/FriendPetProto';
import { demand, ErrorCode } from '../../ErrorCode';
import { dayOf, renew } from '../days';
import type { Plain } from '../handlers';
import type { Player } from '../Player';
import { part } from '../part';
import { DailyTries } from '../tries/DailyTries';

/** A player's actions with a daily limit. */
export const petTries = {
  games: new DailyTries('FriendPetGames', () => constNumber('FriendPetInteractTimes')),
  calls: new DailyTries('FriendPetCalls', () => constNumber('FriendPetAskHelpTimes')),
  catches: new DailyTries('FriendPetCatches', () => constNumber('FriendPetCatchTimes'), {
    feature: Feature.FriendPet,
  }),
  rebellions: new DailyTries('FriendPetRebellions', () => constNumber('FriendPetRebelTimes')),
  rewardedLikes: new DailyTries('FriendPetLikes', () => constNumber('FriendPetLikeRewardCount')),
};

export const petStateOf = part('FriendPet', () => ({
  /** Day that `asked` belongs to. */
  day: 0,
  /** Ids of the players asked for help today. */
  asked: [] as number[],
  /** Ids of the events whose letters were read. */
  read: [] as number[],
  /** Ids of the events whose letters were deleted. */
  deleted: [] as number[],
  /** When a neighbour last tried to catch the offline player. */
  raidedDt: 0,
}));

/** Refuses an action without tries left. */
export const demandTry = (player: Player, tries: DailyTries): void =>
  demand(tries.left(player) > 0, ErrorCode.NoTriesToday);

/** Ids of the players asked for help today. */
export function askedToday(player: Player): number[] {
  const state = petStateOf(player);
  renew(state, 'day', dayOf(player.world.now), { asked: [] });
  return state.asked;
}

export const timesInfo = (player: Player): Plain<TimesInfo_FriendPet_S2C> => ({
  interactTimes: petTries.games.left(player),
  askHelpTimes: petTries.calls.left(player),
  catchTimes: petTries.catches.left(player),
  rebelTimes: petTries.rebellions.left(player),
  askHelpIds: askedToday(player),
  buyCatchTimes: petTries.catches.of(player).bought,
});
