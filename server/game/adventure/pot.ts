import { constNumber } from '#config/constants';
import {
  type HangUpInfo_HangUpSystem_S2C,
  PushHangUpInfoP_HangUpSystem_S2C,
} from '#proxy/proto/HangUpSystemProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { afterClaim, claimable, earn, MIN_CLAIM_TIME, POT_LIMIT } from '#rules/growth/earnings';
import { demand } from '../../ErrorCode';
import { atNewDay, CLOCK_TOLERANCE, DAY, untilNextDay } from '../days';
import { type Amount, asRecords } from '../entities';
import type { Plain } from '../handlers';
import type { Player } from '../Player';
import { cardOf, person } from '../people/index';
import { privilegesOf, privilegeWatchers } from '../player/privileges';
import { countDeed } from '../tasks/deeds';
import { DailyTries } from '../tries/DailyTries';
import { adventureOf } from './state';

const MINUTE = 60;

const limitOf = (player: Player, at?: number) =>
  POT_LIMIT + adventureOf(player).room + privilegesOf(player, at).room;
const adverts = new DailyTries('HangUpSystem', () => constNumber('ADHangUpRewardTotalTimes'));

/**
 * Adds the earnings up to `now` to the pot. Each day counts with its own privileges, which end at midnight. To be called
 * before the stage changes, since the rate depends on it.
 */
export function updatePot(player: Player, now = player.world.now) {
  const state = adventureOf(player);
  const first = Math.max(state.counted, state.since - MINUTE);
  for (let dayEnd = first + untilNextDay(first) - 1; ; dayEnd += DAY) {
    const at = Math.min(now, dayEnd);
    const { room, coins, finds } = privilegesOf(player, at);
    const full = state.since + POT_LIMIT + state.room + room;
    const from = Math.max(state.counted, first);
    const minutes = Math.floor((Math.min(at, full) - from) / MINUTE);
    if (minutes > 0) {
      state.pot = earn(state.pot, state.section, minutes, coins, finds);
      state.counted = from + minutes * MINUTE;
    }
    if (at === now || at >= full) return state;
  }
}

export function hangUpInfo(player: Player): Plain<HangUpInfo_HangUpSystem_S2C> {
  const { pot, since, adDt, guests } = updatePot(player);
  const { world } = player;
  const cards = guests.flatMap((id) => {
    const guest = person(world, id);
    return guest ? [cardOf(guest)] : [];
  });
  return {
    hangUpRewards: asRecords(claimable(pot)),
    hangUpLGDt: since,
    hangUpLimit: limitOf(player),
    hangUpInviteList: cards,
    hangUpADDt: adDt,
    hangUpADTimes: adverts.of(player).used,
  };
}

/** Empties the pot and returns its content. Fractions stay in it. */
export function emptyPot(player: Player): Amount[] {
  // By a clock that is ahead, such as the client's may be, the minute is full already.
  const now = player.world.now + CLOCK_TOLERANCE;
  const state = updatePot(player, now);
  demand(now - state.since >= MIN_CLAIM_TIME);
  const content = claimable(state.pot);
  state.pot = afterClaim(state.pot);
  // The current minute still counts; time during which the pot was full doesn't.
  state.counted = Math.max(state.counted, now - MINUTE + 1);
  state.since = now;
  countDeed(player, TaskDeed.ReceiveHangUpRewardTimes);
  return content;
}

/** Earnings of the time that an advertisement brings, times `times`, without touching the pot. */
export function earnAtOnce(player: Player, times = 1): Amount[] {
  const minutes = (times * constNumber('ADHangUpRewardTime')) / MINUTE;
  return claimable(earn({}, adventureOf(player).section, minutes, privilegesOf(player).coins));
}

/** Reward for a watched advertisement. An advertisement reported twice is refused by the waiting time. */
export function claimAdvert(player: Player): Amount[] {
  const state = adventureOf(player);
  const { now } = player.world;
  demand(now >= state.adDt + constNumber('ADHangUpRewardSpaceTime') && adverts.left(player) > 0);
  adverts.use(player);
  state.adDt = now;
  return earnAtOnce(player);
}

/**
 * Adds the earnings up to now, before a change of privileges or of the pot's size. The returned function is to be called
 * after the change. If the pot then fills for longer, time before `at` during which it was full still mustn't count: a full
 * pot's time stood still until then, and goes on from there.
 */
function settle(player: Player, at = player.world.now): () => void {
  const state = updatePot(player);
  const limit = limitOf(player, at);
  return () => {
    const hasGrown = limitOf(player, at) > limit;
    if (hasGrown && at > state.since + limit) Object.assign(state, { counted: at, since: at - limit });
    tell(player);
  };
}

/**
 * Lets the pot fill for more seconds, for good. Sold in the recharge shop. `boughtDt` may lie before an absence in which
 * the goods couldn't be delivered.
 */
export function enlargePot(player: Player, seconds: number, boughtDt?: number): void {
  const followUp = settle(player, boughtDt);
  adventureOf(player).room += seconds;
  followUp();
}
privilegeWatchers.push(settle);
// Privileges end at midnight.
atNewDay((player) => tell(player));

/** Counts a player who has come by another one's invitation. Each guest counts once. */
export function welcomeGuest(guest: Player, hostId: number): void {
  const { world } = guest;
  const host = world.accounts.role(hostId);
  if (!host || hostId === guest.id) return;
  const { guests } = adventureOf(host);
  if (guests.includes(guest.id) || guests.length >= constNumber('HangUpInviteMaxNum')) return;
  guests.push(guest.id);
  host.account.file.touch();
  const player = world.playerOf(hostId);
  if (player) tell(player);
}

function tell(player: Player): void {
  player.push(new PushHangUpInfoP_HangUpSystem_S2C(), { info: hangUpInfo(player) });
}
