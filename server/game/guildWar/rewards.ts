import { BattleOutcome } from '#proxy/proto/BattleProto';
import { GuildUpdateType } from '#proxy/proto/GuildProto';
import { MailType } from '#proxy/proto/MailProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { roundRewards, WAR_POST } from '#rules/guild/war';
import { DAY, midnight } from '../days';
import { type Amount, sums } from '../entities';
import { idsOf, tell } from '../guild/records';
import { everywhere, person } from '../people/index';
import { rankReward } from '../rankings/rankRewards';
import type { World } from '../World';
import { sendMail } from '../world/index';
import { battleOf, outcomeFor } from './fights';
import {
  beforeNextLeague,
  type Debt,
  hasPlayers,
  type League,
  leagueOf,
  warGuild,
  warState,
  zoneOf,
} from './league';
import { fightersOf, isFought, standingsOf } from './records';

/** The daily time at which rewards are mailed. */
export const MAIL_TIMES = { first: midnight(DAY) + WAR_POST * 3600, length: DAY, rest: 0 };

const letters: Readonly<Record<BattleOutcome, MailType>> = {
  [BattleOutcome.EBattleResultWin]: MailType.EMailTypeGuildWarWin,
  [BattleOutcome.EBattleResultDraw]: MailType.EMailTypeGuildWarDraw,
  [BattleOutcome.EBattleResultLose]: MailType.EMailTypeGuildWarLose,
};

/** Adds players' rewards for the finished rounds, each once. */
function settleRounds(league: League): void {
  const { world, times, acts } = league;
  for (const [key, { enrolled }] of Object.entries(acts)) {
    const [roundNum, guildId] = key.split(' ').map(Number);
    const round = times.rounds.find((each) => each.roundNum === roundNum);
    const unpaid = enrolled.filter(({ isPaid }) => !isPaid);
    if (!round || !unpaid.length || !isFought(round, world.now)) continue;
    const battle = battleOf(league, round, guildId);
    if (!battle) continue;
    const { won, result } = outcomeFor(battle, guildId);
    const kind = letters[result];
    const amounts = roundRewards(result, won);
    const { endDt: dt } = round.sInfos[round.sInfos.length - 1];
    for (const fighter of unpaid) {
      fighter.isPaid = true;
      warState(world).owed.push({ id: fighter.id, dt, kind, amounts });
    }
  }
}

/** Stores the ranks in the strongest zone, which unlock flags. Skipped without players, as only they change flags. */
function honour(league: League): void {
  const { world, times, zones } = league;
  const isPlayed = (id: number) => hasPlayers(warGuild(world, id));
  if (!zones[0]?.some(isPlayed)) return;
  for (const [i, { guildId }] of standingsOf(league, 1).entries()) {
    const guild = warGuild(world, guildId);
    if (!guild || (guild.honour?.rank ?? zones[0].length) <= i + 1) continue;
    guild.honour = { rank: i + 1, dt: times.end };
    tell(everywhere(world), idsOf(guild), GuildUpdateType.Base);
  }
}

/** Size of a rank's reward. All ranks bring the same things, and more of each the better they are. */
const sizeOf = (amounts: readonly Amount[]): number => amounts[0]?.[2] ?? 0;

/**
 * Adds players' rewards for the last rounds and for the league's final ranks. Who has fought for several guilds gets the
 * largest ones: the strongest zone brings more for the same place.
 */
function settleLeague(league: League): void {
  settleRounds(league);
  const { world, times, acts } = league;
  const best = new Map<string, Debt & { readonly place: number }>();
  for (const [actsKey, { enrolled }] of Object.entries(acts)) {
    const guildId = Number(actsKey.split(' ')[1]);
    const zone = zoneOf(league, guildId);
    const [guildList, playerList] =
      zone === 1
        ? [RankingType.RankingTypeGuildWarScorePeak, RankingType.RankingTypeGuildWarPlayerPeak]
        : [RankingType.RankingTypeGuildWarScore, RankingType.RankingTypeGuildWarPlayer];
    const guildPlace = 1 + standingsOf(league, zone, guildId).findIndex((each) => each.guildId === guildId);
    const fighters = fightersOf(league, zone);
    for (const { id } of enrolled) {
      const places = [
        [MailType.EMailTypeGuildWarRank, guildList, guildPlace],
        [MailType.EMailTypeGuildWarPlayer, playerList, 1 + fighters.findIndex((each) => each.id === id)],
      ] as const;
      for (const [kind, list, place] of places) {
        if (!place) continue;
        const key = `${id} ${kind}`;
        const amounts = rankReward(list, place);
        const other = best.get(key);
        const lead = other ? sizeOf(amounts) - sizeOf(other.amounts) || other.place - place : 1;
        if (lead > 0) best.set(key, { id, dt: times.end, kind, place, amounts });
      }
    }
  }
  warState(world).owed.push(...best.values());
}
beforeNextLeague(settleLeague);
beforeNextLeague(honour);

/** Mails the rewards that were due at the last delivery, one letter of each kind. To be called after `prepare`. */
export function sendRewards(world: World): void {
  settleRounds(leagueOf(world));
  const state = warState(world);
  const due = state.owed.filter(({ dt }) => dt <= state.postDt);
  if (!due.length) return;
  state.owed = state.owed.filter(({ dt }) => dt > state.postDt);
  const letters = new Map<string, Debt[]>();
  for (const debt of due) {
    const key = `${debt.id} ${debt.kind}`;
    letters.set(key, [...(letters.get(key) ?? []), debt]);
  }
  for (const debts of letters.values()) {
    const [{ id, kind }] = debts;
    const who = person(world, id);
    const places = debts.flatMap(({ place }) => place ?? []);
    // The letter mentions the best rank or, for rewards without one, the number of rounds.
    const gap = places.length ? Math.min(...places) : debts.length;
    if (who) sendMail(who, kind, sums(debts.flatMap(({ amounts }) => amounts)), [gap]);
  }
}
