import type { MailType } from '#proxy/proto/MailProto';
import type { RankingType } from '#proxy/proto/RankingProto';
import { guildCard } from '../../guild/records';
import { type Guild, guildOf, guildsOf } from '../../guild/state';
import type { Player } from '../../Player';
import { cardOf, type Person, peopleOn, type Realm, zealOf } from '../../people/index';
import { luckOf } from '../../people/luck';
import type { RankRow } from '../../rankings';
import { rankReward } from '../../rankRewards';
import {
  atEnd,
  earlierPeriod,
  type Period,
  periodAt,
  sendMail,
  shared,
  type Timetable,
} from '../../world/index';

/** People collect points, from the beginning of each period. */
export interface Contest {
  /** The activity's. */
  readonly code: number;
  readonly table: Timetable;
  /** Seconds after the period's beginning. */
  readonly begins?: number;
  /** What the best neighbour has at the period's end; the one at place n has it divided by √n. */
  readonly top: number;
}

interface Standing {
  readonly person: Person;
  readonly score: number;
}

/** So many neighbours take part. */
const CONTESTANTS = 200;

/** Of those who really play, by contest and period. */
const kept = shared('Contests', () => ({ scores: {} as Record<string, Record<number, number>> }));

const keyOf = ({ code, table }: Contest, at: number) => `${code}_${periodAt(table, at).number}`;

export function addScore(player: Player, contest: Contest, num: number): void {
  const key = keyOf(contest, player.world.now);
  const { scores } = kept(player);
  scores[key] ??= {};
  scores[key][player.id] = (scores[key][player.id] ?? 0) + num;
}

/** All who have points at that moment, the first one first. */
export function standingsOf(realm: Realm, contest: Contest, at = realm.world.now): Standing[] {
  const key = keyOf(contest, at);
  const { start, end } = periodAt(contest.table, at);
  const begin = start + (contest.begins ?? 0);
  const share = Math.max(0, at - begin) / (end - begin);
  const scores = kept(realm).scores[key] ?? {};
  const people = peopleOn(realm);
  const players = people.flatMap((person) => {
    const score = scores[person.role.id];
    return score ? [{ person, score }] : [];
  });
  const neighbours = people
    .filter((person) => zealOf(person) < 1)
    .map((person) => ({ person, luck: zealOf(person) * luckOf(key, person.role.id) }))
    .sort((a, b) => b.luck - a.luck)
    .slice(0, CONTESTANTS)
    .map(({ person }, i) => ({ person, score: 1 + Math.floor((contest.top * share) / Math.sqrt(i + 1)) }));
  return [...players, ...neighbours].sort((a, b) => b.score - a.score);
}

export const rowOf = ({ person, score }: Standing, place: number) => ({
  rank: place + 1,
  key: score,
  playerBaseInfo: { ...cardOf(person), originalServerId: person.server },
});

/** Guilds by what their members have done together. */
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

/** What each member of the player's guild has done: name and points. */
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

/** At the end of each period everybody who has taken part gets what his place is worth, and that of his guild. */
export function payAtEnd(contest: Contest, prizes: AllPrizes): void {
  atEnd(`Contest ${contest.code}`, contest.table, (realm, ended) => {
    // After a long silence only the last ends are made up for, and the last points were made before them.
    const due = Object.keys(kept(realm).scores)
      .map((key) => key.split('_').map(Number))
      .filter(([code, number]) => code === contest.code && number <= ended.number);
    for (const [, number] of due) pay(realm, contest, earlierPeriod(contest.table, ended, number), prizes);
  });
}

function pay(realm: Realm, contest: Contest, { number, end }: Period, prizes: AllPrizes): void {
  const { scores } = kept(realm);
  const standings = standingsOf(realm, contest, end - 1);
  const guilds = guildStandings(realm, standings).map(({ guild }): Guild => guild);
  const key = `${contest.code}_${number}`;
  const taken = scores[key];
  delete scores[key];
  for (const [place, { person }] of standings.entries()) {
    if (!taken[person.role.id]) continue;
    const send = ([list, letter]: Prizes, rank: number) =>
      sendMail(person, letter, rankReward(list, rank), [rank]);
    if (prizes.players) send(prizes.players, place + 1);
    const home = guildOf(person);
    const rank = home ? guilds.indexOf(home) + 1 : 0;
    if (prizes.guilds && rank) send(prizes.guilds, rank);
  }
}
