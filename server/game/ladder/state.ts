import { ConstLO } from '#config/table/ConstLO';
import { QualifyingBattleTimesLO, QualifyingLevelLO } from '#config/table/ladder';
import { Feature } from '#proxy/proto/CommonProto';
import { MailType } from '#proxy/proto/MailProto';
import { openingStage } from '#rules/growth/openings';
import { earningSteps } from '#rules/ladder/earnings';
import { type LadderPlace, nextSeason, type PromotionState, placeAt } from '#rules/ladder/levels';
import { LAST_NEIGHBOUR } from '../../accounts/Accounts';
import { own as adventureOf } from '../adventure/state';
import { bringBack, dayOf, goesOn, renew } from '../days';
import { type Amount, amountsOf, sums, times } from '../entities';
import type { Player } from '../Player';
import { part } from '../part';
import type { Person } from '../people/Person';
import { asTimePasses, sendMail } from '../world/index';
import { neighboursLevel } from './neighbours';
import { seasonAt } from './seasons';

export const own = part('Qualifying', () => ({
  /** 0: the ladder hasn't opened for him yet. */
  level: 0,
  trials: [] as readonly PromotionState[],
  /** The season that level and matches belong to. */
  season: 0,
  matches: 0,
  highest: 0,
  /** Leagues whose prizes he has. */
  claimed: [] as number[],
  /** The idle earnings run from here. */
  since: 0,
  /** The day that what follows belongs to. */
  day: 0,
  fought: 0,
  bought: 0,
  /** Rewards for the day's battles. */
  paid: [] as number[],
  praised: [] as number[],
  /** Battles beyond the free ones: they stay until they are fought. */
  more: 0,
}));

/** More leagues than there are need no count. */
const LEAGUES = 10;

/** Where somebody stands now. Whoever has been away for seasons has gone down with each. */
export function placeOf(person: Person): LadderPlace {
  const { role, world } = person;
  if (role.id <= LAST_NEIGHBOUR) return { level: neighboursLevel(person), trials: [] };
  const { level, trials, season } = own({ role });
  const missed = Math.min(LEAGUES, seasonAt(world.now).number - season);
  let place: LadderPlace = { level, trials };
  for (let i = 0; i < missed && level; i++) place = nextSeason(place);
  return place;
}

/** What a level has earned by itself until then. */
export function earningsOf(level: number, seconds: number): Amount[] {
  const row = QualifyingLevelLO.get(Math.min(level, QualifyingLevelLO.store.length));
  return times(amountsOf(row?.hangUpRewards), earningSteps(row, seconds));
}

/** A player as he is on the ladder today. He comes to it as soon as it has opened for him. */
export function climber(player: Player) {
  const state = own(player);
  const { now } = player.world;
  const { number, start } = seasonAt(now);
  if (!state.level && adventureOf(player).record >= openingStage(Feature.Qualifying)) {
    Object.assign(state, placeAt(1), { season: number, highest: 1, since: now });
  }
  // What was earned before, the season's end has sent.
  bringBack(state, now, 'since');
  if (!goesOn(state, 'season', number)) {
    Object.assign(state, placeOf(player), {
      season: number,
      matches: 0,
      since: Math.max(state.since, start),
    });
  }
  const { fought, paid } = state;
  if (renew(state, 'day', dayOf(now), { fought: 0, bought: 0, paid: [], praised: [] })) {
    sendLeft(player, fought, paid);
  }
  return state;
}

/** The day is over: the rewards for its battles that he hasn't claimed follow him. */
function sendLeft(player: Player, fought: number, paid: readonly number[]): void {
  const rows = QualifyingBattleTimesLO.store.getValues();
  const due = rows.filter(({ code, times }) => times <= fought && !paid.includes(code));
  const amounts = sums(due.flatMap(({ rewards }) => amountsOf(rewards)));
  if (amounts.length) sendMail(player, MailType.EMailTypeDailyTaskExpReward, amounts);
}

asTimePasses((player) => {
  if (own(player).level) climber(player);
});

const freeBattles = () => Number(ConstLO.get('QualifyingBattleTimes')?.constValue) || 1;

export function battlesLeft(player: Player): number {
  const { level, fought, more } = climber(player);
  return level ? Math.max(0, freeBattles() - fought) + more : 0;
}

/** The free ones first. */
export function countBattle(player: Player): void {
  const state = climber(player);
  if (state.fought >= freeBattles()) state.more--;
  state.fought++;
}

/** After a match, or where he is put. */
export function standAt(player: Player, place: LadderPlace): void {
  const state = climber(player);
  Object.assign(state, place, { highest: Math.max(state.highest, place.level) });
}
