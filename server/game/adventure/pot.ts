import { ConstLO } from '#config/table/ConstLO';
import {
  type HangUpInfo_HangUpSystem_S2C,
  PushHangUpInfoP_HangUpSystem_S2C,
} from '#proxy/proto/HangUpSystemProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { afterClaim, claimable, earn, LEAST_CLAIM, POT_LIMIT } from '#rules/growth/earnings';
import { demand } from '../../ErrorCode';
import { bringBack, DAY, dayOf, untilNextDay } from '../days';
import { countDeed } from '../deeds';
import { type Amount, asRecords } from '../entities';
import type { Plain } from '../handlers';
import type { Player } from '../Player';
import { cardOf, person } from '../people/index';
import { privilegesOf, privilegeWatchers } from '../privileges';
import { own } from './state';

const MINUTE = 60;

const constant = (key: string) => Number(ConstLO.get(key)?.constValue) || 0;
const limitOf = (player: Player) => POT_LIMIT + own(player).room + privilegesOf(player).room;
const adsToday = (player: Player) => {
  const { adDt, adTimes } = own(player);
  return dayOf(adDt) >= dayOf(player.world.now) ? adTimes : 0;
};

/**
 * Counts what has come in until now, each day by its own privileges: they end at midnight. To be called before the section
 * changes, too.
 */
export function count(player: Player) {
  const state = own(player);
  const { now } = player.world;
  bringBack(state, now, 'since', 'counted', 'adDt');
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
  const { pot, since, adDt, guests } = count(player);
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
    hangUpADTimes: adsToday(player),
  };
}

/** Takes all that is whole out of the pot. */
export function emptyPot(player: Player): Amount[] {
  const { now } = player.world;
  const state = count(player);
  demand(now - state.since >= LEAST_CLAIM);
  const content = claimable(state.pot);
  state.pot = afterClaim(state.pot);
  // A minute that has begun goes on; what a full pot has missed is gone.
  state.counted = Math.max(state.counted, now - MINUTE + 1);
  state.since = now;
  countDeed(player, TaskDeed.ReceiveHangUpRewardTimes);
  return content;
}

/** So many times some hours of earnings, beside the pot. */
export function earnAtOnce(player: Player, times = 1): Amount[] {
  const minutes = (times * constant('ADHangUpRewardTime')) / MINUTE;
  return claimable(earn({}, own(player).section, minutes, privilegesOf(player).coins));
}

/** What a watched advertisement brings: some hours at once. One that is told twice comes too early. */
export function claimAdvert(player: Player): Amount[] {
  const state = own(player);
  const { now } = player.world;
  const times = adsToday(player);
  demand(
    now >= state.adDt + constant('ADHangUpRewardSpaceTime') && times < constant('ADHangUpRewardTotalTimes'),
  );
  Object.assign(state, { adDt: now, adTimes: times + 1 });
  return earnAtOnce(player);
}

/** What has been missed until now stays missed, however large the pot becomes. */
function settle(player: Player): void {
  const state = count(player);
  const { now } = player.world;
  if (now > state.since + limitOf(player)) state.counted = now;
}

/** More room for good, as the recharge sells it. */
export function enlargePot(player: Player, seconds: number): void {
  settle(player);
  own(player).room += seconds;
  tell(player);
}
privilegeWatchers.push({ settle, tell });

/** Somebody has come by a player's invitation. Each helps once, and never himself. */
export function welcomeGuest(guest: Player, hostId: number): void {
  const { world } = guest;
  const host = world.accounts.role(hostId);
  if (!host || hostId === guest.id) return;
  const { guests } = own(host);
  if (guests.includes(guest.id) || guests.length >= constant('HangUpInviteMaxNum')) return;
  guests.push(guest.id);
  host.account.file.touch();
  const player = world.players.get(host.account.record.name);
  if (player?.id === hostId) tell(player);
}

function tell(player: Player): void {
  // Written like a reply, which may hold plain records.
  player.push(new PushHangUpInfoP_HangUpSystem_S2C(), { info: hangUpInfo(player) } as never);
}
