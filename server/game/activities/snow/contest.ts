import type { MailType } from '#proxy/proto/MailProto';
import type { RankingType } from '#proxy/proto/RankingProto';
import { isNeighbour } from '../../../accounts/Accounts';
import { guildCard } from '../../guild/records';
import { guildOf, guildsOf, prizeRank } from '../../guild/state';
import type { Player } from '../../Player';
import { cardOf, type Person, peopleOn, type Realm, zealOf } from '../../people/index';
import { luckOf } from '../../people/luck';
import type { RankRow } from '../../rankings/rankings';
import { rankReward } from '../../rankings/rankRewards';
import {
  atEnd,
  earlierPeriod,
  type Period,
  periodAt,
  sendMail,
  shared,
  type Timetable,
} from '../../world/index';

/** A ranking of players and neighbours by points, which begins anew with each period. */
export interface Contest {
  /** Code of the activity. */
  readonly code: number;
  readonly table: Timetable;
  /** Seconds from the beginning of the period to that of the contest. */
  readonly begins?: number;
  /** Score of the best neighbour at the end of the period. The neighbour at place n gets this divided by √n. */
  readonly top: number;
}

interface Standing {
  readonly person: Person;
  readonly score: number;
}

/** Number of neighbours who take part. */
const NEIGHBOURS = 200;

/** Players' scores by contest and period. Those of neighbours are computed. */
const playerScores = shared('Contests', () => ({
  scores: {} as Record<string, Record<number, number>>,
  /** Ids of the guilds for which players last got points, by contest and period, then by player id. */
  guildIds: {} as Record<string, Record<number, number>>,
}));

const keyOf = ({ code, table }: Contest, at: number) => `${code}_${periodAt(table, at).number}`;

export function addScore(player: Player, contest: Contest, num: number): void {
  const key = keyOf(contest, player.world.now);
  const { scores, guildIds } = playerScores(player);
  scores[key] ??= {};
  scores[key][player.id] = (scores[key][player.id] ?? 0) + num;
  const guild = guildOf(player);
  if (guild) guildIds[key] = { ...guildIds[key], [player.id]: guild.id };
}

/** Players and neighbours with points at a time, the best first. */
export function standingsOf(realm: Realm, contest: Contest, at = realm.world.now): Standing[] {
  const key = keyOf(contest, at);
  const { start, end } = periodAt(contest.table, at);
  const begin = start + (contest.begins ?? 0);
  const share = Math.max(0, at - begin) / (end - begin);
  const scores = playerScores(realm).scores[key] ?? {};
  const people = peopleOn(realm);
  const players = people.flatMap((person) => {
    const score = scores[person.role.id];
    return score ? [{ person, score }] : [];
  });
  const neighbours = people
    .filter((person) => isNeighbour(person.role.id))
    .map((person) => ({ person, luck: zealOf(person) * luckOf(key, person.role.id) }))
    .sort((a, b) => b.luck - a.luck)
    .slice(0, NEIGHBOURS)
    .map(({ person }, i) => ({ person, score: 1 + Math.floor((contest.top * share) / Math.sqrt(i + 1)) }));
  return [...players, ...neighbours].sort((a, b) => b.score - a.score);
}

export const rowOf = ({ person, score }: Standing, place: number) => ({
  rank: place + 1,
  key: score,
  playerBaseInfo: { ...cardOf(person), originalServerId: person.server },
});

/** Guilds with the sum of their members' points, the best first. */
function guildStandings(realm: Realm, standings: readonly Standing[]) {
  const scores = new Map(standings.map(({ person, score }) => [person.role.id, score]));
  return guildsOf(realm)
    .map((guild) => ({ guild, key: guild.members.reduce((sum, { id }) => sum + (scores.get(id) ?? 0), 0) }))
    .filter(({ key }) => key > 0)
    .sort((a, b) => b.key - a.key);
}

export const guildRows = (realm: Realm, contest: Contest): RankRow[] =>
  guildStandings(realm, standingsOf(realm, contest)).map(({ guild, key }) => ({
    key,
    guildBaseInfo: { ...guildCard(realm, guild), originalServerId: realm.server },
  }));

/** Names and points of the members of the player's guild. */
export function guildMates(player: Player, contest: Contest): (readonly [name: string, score: number])[] {
  const guild = guildOf(player);
  const isMate = ({ person }: Standing) => guild?.members.some(({ id }) => id === person.role.id);
  return standingsOf(player, contest)
    .filter(isMate)
    .map(({ person, score }) => [person.role.name, score]);
}

type Prizes = readonly [list: RankingType, letter: MailType];
interface AllPrizes {
  readonly players?: Prizes;
  readonly guilds?: Prizes;
}

/** Mails players the rewards for their own rank and their guild's at the end of each period. */
export function payAtEnd(contest: Contest, prizes: AllPrizes): void {
  atEnd(`Contest ${contest.code}`, contest.table, (realm, ended) => {
    // After a longer pause of the server only the last periods are reported, so all unpaid ones are paid here.
    const due = Object.keys(playerScores(realm).scores)
      .map((key) => key.split('_').map(Number))
      .filter(([code, number]) => code === contest.code && number <= ended.number);
    for (const [, number] of due) pay(realm, contest, earlierPeriod(contest.table, ended, number), prizes);
  });
}

function pay(realm: Realm, contest: Contest, { number, end }: Period, prizes: AllPrizes): void {
  const { scores, guildIds } = playerScores(realm);
  const standings = standingsOf(realm, contest, end - 1);
  const guilds = guildStandings(realm, standings).map(({ guild }) => guild.id);
  const key = `${contest.code}_${number}`;
  const taken = scores[key];
  const { [key]: served = {} } = guildIds;
  delete scores[key];
  delete guildIds[key];
  for (const [place, { person }] of standings.entries()) {
    if (!taken[person.role.id]) continue;
    const send = ([list, letter]: Prizes, rank: number) =>
      sendMail(person, letter, rankReward(list, rank), [rank]);
    if (prizes.players) send(prizes.players, place + 1);
    const rank = prizeRank(guilds, person, served[person.role.id]);
    if (prizes.guilds && rank) send(prizes.guilds, rank);
  }
}
