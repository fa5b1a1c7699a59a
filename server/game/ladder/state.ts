import { constNumber } from '#config/constants';
import { QualifyingBattleTimesLO, QualifyingIsRewardLO, QualifyingLevelLO } from '#config/table/ladder';
import { VipLO } from '#config/table/shops';
import { Feature } from '#proxy/proto/CommonProto';
import { MailType } from '#proxy/proto/MailProto';
import { earningSteps } from '#rules/ladder/earnings';
import { type LadderPlace, leagueOf, nextSeason, type PromotionState, placeAt } from '#rules/ladder/levels';
import { isNeighbour } from '../../accounts/Accounts';
import { hasOpened } from '../adventure/state';
import { dayOf, isCurrent, renew } from '../days';
import { type Amount, amountsOf, times } from '../entities';
import type { Player } from '../Player';
import { part } from '../part';
import type { Person } from '../people/Person';
import { vipOf } from '../recharge/vipOf';
import { DailyTries } from '../tries/DailyTries';
import { asTimePasses, earlierPeriod, endedPeriods, sendGifts } from '../world/index';
import { neighboursLevel } from './neighbours';
import { ladderSeasons, seasonAt } from './seasons';

export const ladderOf = part('Qualifying', () => ({
  /** 0 until the ladder has opened for the player. */
  level: 0,
  trials: [] as readonly PromotionState[],
  /** Season that `level` and `matches` belong to. */
  season: 0,
  /** Number of matches fought in the season. */
  matches: 0,
  /** Highest level ever reached. */
  highest: 0,
  /** Leagues whose prizes were claimed. */
  claimed: [] as number[],
  /** Time from which idle earnings haven't been claimed. */
  since: 0,
  /** Day that the following counts belong to. */
  day: 0,
  fought: 0,
  /** Claimed rewards for the number of battles. */
  paid: [] as number[],
  /** Ids of the players praised. */
  praised: [] as number[],
}));

/** Maximum number of missed seasons to apply: after as many a player has reached the bottom. */
const MAX_MISSED_SEASONS = 10;

/** A person's current place on the ladder. Each season since a player's last visit has lowered it. */
export function placeOf(person: Person): LadderPlace {
  if (isNeighbour(person.role.id)) return { level: neighboursLevel(person), trials: [] };
  const { level, trials, season } = ladderOf(person);
  const missed = Math.min(MAX_MISSED_SEASONS, seasonAt(person.world.now).number - season);
  let place: LadderPlace = { level, trials };
  for (let i = 0; i < missed && level; i++) place = nextSeason(place);
  return place;
}

const rowOf = (level: number) => QualifyingLevelLO.get(Math.min(level, QualifyingLevelLO.store.length));

/** Idle earnings of a level in this number of seconds. */
export function earningsOf(level: number, seconds: number): Amount[] {
  const row = rowOf(level);
  return times(amountsOf(row?.hangUpRewards), earningSteps(row, seconds));
}

/** Seconds of these that `earningsOf` doesn't pay, as they are too few. Those beyond the level's limit don't count. */
export function unpaidSeconds(level: number, seconds: number): number {
  const row = rowOf(level);
  const isFull = !row || seconds >= row.hangUpMaxDuration;
  return isFull ? 0 : seconds - earningSteps(row, seconds) * row.hangUpCd;
}

/** A player's state on the ladder. Enters the player once it has opened for them, and starts due seasons and days. */
export function climber(player: Player) {
  const state = ladderOf(player);
  const { now } = player.world;
  const current = seasonAt(now);
  const { number } = current;
  if (!state.level && hasOpened(player, Feature.Qualifying)) {
    Object.assign(state, placeAt(1), { season: number, highest: 1, since: now });
  }
  if (!isCurrent(state, 'season', number)) {
    const { end } = earlierPeriod(ladderSeasons, current, state.season);
    // Older versions paid at the season's end, also players who were away.
    const isPaid = state.season <= (endedPeriods(player).last.Qualifying ?? -1);
    if (state.level && state.season >= 0 && !isPaid) sendPrize(player, end);
    Object.assign(state, placeOf(player), { season: number, matches: 0, since: Math.max(state.since, end) });
  }
  const { fought, paid } = state;
  if (renew(state, 'day', dayOf(now), { fought: 0, paid: [], praised: [] })) {
    sendLeft(player, fought, paid);
  }
  return state;
}

/** Mails the prize for the league in which a player has ended the last season, and its unclaimed earnings. */
function sendPrize(player: Player, end: number): void {
  const { level, matches, since } = ladderOf(player);
  const prize = matches ? amountsOf(QualifyingIsRewardLO.get(leagueOf(level))?.rewards) : [];
  sendGifts(player, MailType.EMailTypeServerQualifying, [...prize, ...earningsOf(level, end - since)]);
}

/** Mails the unclaimed rewards for a day's battles. */
function sendLeft(player: Player, fought: number, paid: readonly number[]): void {
  const rows = QualifyingBattleTimesLO.store.getValues();
  const due = rows.filter(({ code, times }) => times <= fought && !paid.includes(code));
  const gifts = due.flatMap(({ rewards }) => amountsOf(rewards));
  sendGifts(player, MailType.EMailTypeDailyTaskExpReward, gifts);
}

asTimePasses((player) => {
  if (ladderOf(player).level) climber(player);
});

export const ladderBattles = new DailyTries('Qualifying', () => constNumber('QualifyingBattleTimes', 1), {
  feature: Feature.Qualifying,
  most: (player) => VipLO.get(vipOf(player))?.qualifyingMaxBuyBattleTimes ?? 0,
});

export const battlesLeft = (player: Player): number =>
  climber(player).level ? ladderBattles.left(player) : 0;

/** Sets a player's place on the ladder. */
export function standAt(player: Player, place: LadderPlace): void {
  const state = climber(player);
  Object.assign(state, place, { highest: Math.max(state.highest, place.level) });
}
