import { CanyonAchievementLO } from '#config/table/dungeons';
import { BattleSide } from '#proxy/proto/BattleProto';
import { CanyonStatus } from '#proxy/proto/CanyonProto';
import { MailType } from '#proxy/proto/MailProto';
import { type CanyonTalent, drawTalents, learn, talentSkill, talentsEarned } from '#rules/canyon/talents';
import { type Formation, guardLenders } from '#rules/canyon/team';
import { canyonTries } from '#rules/canyon/tries';
import { chestsDue, IN_FRONT, isCanyonDay, lastWave } from '#rules/canyon/waves';
import { dayOf, goesOn, renew, weekdayOf, weekOf } from '../days';
import { triesLeft, useTries } from '../dayTries';
import { type Amount, sums } from '../entities';
import { lentDetails, withLent } from '../heroes/lent';
import { heroesOf } from '../heroes/state';
import type { Player } from '../Player';
import { part } from '../part';
import { fighterOf, teamLedBy } from '../people/team';
import { sendMail } from '../world/index';

export const own = part('Canyon', () => ({
  /** The week that the round belongs to. */
  week: 0,
  isStarted: false,
  /** Place to uuid, from 1; the first places fight. */
  formation: [] as Formation,
  /** Waves of the round that are beaten. */
  beaten: 0,
  /** Waves whose chest is open. */
  claimed: [] as number[],
  talents: [] as readonly CanyonTalent[],
  /** The talents in the order in which they were learned. */
  lessons: [] as number[],
  offers: [] as readonly CanyonTalent[],
  /** Of an earlier round, the one that has taught the most. */
  lastLessons: [] as number[],
  /** The most waves that were beaten in an earlier round. */
  record: 0,
  /** The day of the tries that are counted here. */
  day: 0,
  lost: 0,
  bought: 0,
  /** Tries that were bought and not lost yet: they stay until they are. */
  more: 0,
}));

/** What the chests of some waves hold. */
export const chestsOf = (waves: readonly number[]): Amount[] =>
  sums(waves.flatMap((wave) => (CanyonAchievementLO.get(wave)?.rewards ?? []) as Amount[]));

export type Round = ReturnType<typeof own>;

/** What nobody has taken out of the chests follows him. */
function sendChests(player: Player, { beaten, claimed }: Round): void {
  const rewards = chestsOf(chestsDue(beaten, claimed));
  if (rewards.length) sendMail(player, MailType.EMailTypeReward, rewards);
}

/** The round of this week, as it is today. */
export function roundOf(player: Player): Round {
  const round = own(player);
  const { now } = player.world;
  const week = weekOf(now);
  if (!goesOn(round, 'week', week)) {
    sendChests(player, round);
    Object.assign(round, {
      week,
      isStarted: false,
      formation: [],
      beaten: 0,
      claimed: [],
      talents: [],
      lessons: [],
      offers: [],
      lastLessons: round.lessons.length < round.lastLessons.length ? round.lastLessons : round.lessons,
      record: Math.max(round.record, round.beaten),
    });
  }
  renew(round, 'day', dayOf(now), { lost: 0, bought: 0 });
  return round;
}

/** The most waves that were ever beaten in one round. */
export function canyonRecord(player: Player): number {
  const { record, beaten } = own(player);
  return Math.max(record, beaten);
}

export const isOpenToday = ({ world }: Player): boolean => isCanyonDay(weekdayOf(world.now));

export const livesLeft = (round: Round): number => triesLeft(round, 'lost', canyonTries());
export const loseLife = (round: Round): void => useTries(round, 'lost', canyonTries());

export function statusOf(player: Player): CanyonStatus {
  const round = roundOf(player);
  if (!round.isStarted) return CanyonStatus.Zero;
  const goesOn = isOpenToday(player) && round.beaten < lastWave() && livesLeft(round) > 0;
  return goesOn ? CanyonStatus.Challenging : CanyonStatus.End;
}

// --- the heroes ---

const heroesIn = (player: Player, formation: Formation) => {
  const { heroes } = heroesOf(player);
  const lenders = guardLenders(formation, heroes);
  return formation.flatMap(([pos, uuid]) => {
    const hero = heroes.find((each) => each.uuid === uuid);
    return hero ? { hero: { ...hero, pos }, lender: lenders.get(hero) } : [];
  });
};

export const heroList = (player: Player) =>
  heroesIn(player, roundOf(player).formation).map(({ hero, lender }) => lentDetails(player, hero, lender));

/** Those who fight, with what the whole team has learned. */
export function guardsOf(player: Player) {
  const { formation, talents } = roundOf(player);
  const fighters = heroesIn(player, formation)
    .filter(({ hero }) => hero.pos <= IN_FRONT)
    .map(({ hero, lender }) => fighterOf(BattleSide.EBattleSideAttack, player, withLent(hero, lender)))
    .map((fighter) => ({ ...fighter, skills: [...fighter.skills, ...talents.map(talentSkill)] }));
  return teamLedBy(player, BattleSide.EBattleSideAttack, fighters);
}

// --- the talents ---

const isLessonDue = ({ beaten, lessons }: Round): boolean => lessons.length < talentsEarned(beaten);

export function learnTalent(round: Round, subType: number): void {
  round.talents = learn(round.talents, subType);
  round.lessons.push(subType);
  round.offers = [];
}

/** Shows what can be learned, if anything can. The next wave waits for the choice. */
export function offerTalents(player: Player, round: Round): void {
  round.offers = isLessonDue(round) ? drawTalents(round.talents, () => player.world.random()) : [];
}

/** Learns what an earlier round has taught, in its order, as far as this one has earned it. */
export function repeatLessons(round: Round): void {
  const lessons = round.lastLessons.slice(round.lessons.length);
  for (const subType of lessons) {
    if (isLessonDue(round) && talentSkill(learn(round.talents, subType).at(-1) as CanyonTalent)) {
      learnTalent(round, subType);
    }
  }
}
