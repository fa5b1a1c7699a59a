import { CanyonAchievementLO } from '#config/table/dungeons';
import { BattleSide } from '#proxy/proto/BattleProto';
import { CanyonStatus } from '#proxy/proto/CanyonProto';
import { Feature } from '#proxy/proto/CommonProto';
import { MailType } from '#proxy/proto/MailProto';
import { type CanyonTalent, drawTalents, learn, talentSkill, talentsEarned } from '#rules/canyon/talents';
import { type Formation, guardLenders } from '#rules/canyon/team';
import { canyonTries, canyonTriesSold } from '#rules/canyon/tries';
import { chestsDue, FIGHTING_GUARDS, isCanyonDay, lastWave } from '#rules/canyon/waves';
import { isCurrent, weekdayOf, weekOf } from '../days';
import { type Amount, sums } from '../entities';
import { heroInfo } from '../heroes/hero';
import { lentDetails, withLent } from '../heroes/lent';
import { heroesOf } from '../heroes/state';
import type { Player } from '../Player';
import { part } from '../part';
import { teamLedBy } from '../people/team';
import { DailyTries } from '../tries/DailyTries';
import { sendGifts } from '../world/index';

export const canyonOf = part('Canyon', () => ({
  /** Week that the round belongs to. */
  week: 0,
  isStarted: false,
  /** Pairs of position, from 1, and hero uuid. The first positions fight, the others are in reserve. */
  formation: [] as Formation,
  /** Number of waves beaten. */
  beaten: 0,
  /** Waves whose chest was opened. */
  claimed: [] as number[],
  talents: [] as readonly CanyonTalent[],
  /** Types of the talents in the order in which they were learned. */
  lessons: [] as number[],
  /** Talents to choose from. The next wave waits for the choice. */
  offers: [] as readonly CanyonTalent[],
  /** `lessons` of the earlier round with the most of them. */
  lastLessons: [] as number[],
  /** Maximum number of waves beaten in an earlier round. */
  record: 0,
}));

/** Content of the chests of some waves. */
export const chestsOf = (waves: readonly number[]): Amount[] =>
  sums(waves.flatMap((wave) => CanyonAchievementLO.get(wave)?.rewards ?? []));

type Round = ReturnType<typeof canyonOf>;

/** The round of this week. Starts a new one when it is due, and mails the content of the last one's unopened chests. */
export function roundOf(player: Player): Round {
  const round = canyonOf(player);
  const week = weekOf(player.world.now);
  if (!isCurrent(round, 'week', week)) {
    sendGifts(player, MailType.EMailTypeReward, chestsOf(chestsDue(round.beaten, round.claimed)));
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
  return round;
}

/** Maximum number of waves that a player has beaten in one round. */
export function canyonRecord(player: Player): number {
  const { record, beaten } = canyonOf(player);
  return Math.max(record, beaten);
}

export const isOpenToday = ({ world }: Player): boolean => isCanyonDay(weekdayOf(world.now));

/** Each lost wave costs one. */
export const lives = new DailyTries('Canyon', canyonTries, {
  feature: Feature.Canyon,
  most: canyonTriesSold,
});

export function statusOf(player: Player): CanyonStatus {
  const round = roundOf(player);
  if (!round.isStarted) return CanyonStatus.Zero;
  const isUnderWay = isOpenToday(player) && round.beaten < lastWave() && lives.left(player) > 0;
  return isUnderWay ? CanyonStatus.Challenging : CanyonStatus.End;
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

/** The fighting heroes, each with the skills of all learned talents. */
export function guardsOf(player: Player) {
  const { formation, talents } = roundOf(player);
  const learned = talents.map((talent) => ({ code: talentSkill(talent) }));
  const heroes = heroesIn(player, formation)
    .filter(({ hero }) => hero.pos <= FIGHTING_GUARDS)
    .map(({ hero, lender }) => heroInfo(player, withLent(hero, lender)))
    .map((hero) => ({ ...hero, skillList: Array.from(hero.skillList ?? []).concat(learned) }));
  return teamLedBy(player, BattleSide.EBattleSideAttack, heroes);
}

// --- the talents ---

const isLessonDue = ({ beaten, lessons }: Round): boolean => lessons.length < talentsEarned(beaten);

export function learnTalent(round: Round, subType: number): void {
  round.talents = learn(round.talents, subType);
  round.lessons.push(subType);
  round.offers = [];
}

/** Draws the talents to choose from if a lesson is due. They differ from those offered before. */
export function offerTalents(player: Player, round: Round): void {
  const { talents, offers } = round;
  round.offers = isLessonDue(round) ? drawTalents(talents, () => player.world.random(), offers) : [];
}

/** Learns the talents of an earlier round again, in its order, up to the number earned in this one. */
export function repeatLessons(round: Round): void {
  const lessons = round.lastLessons.slice(round.lessons.length);
  for (const subType of lessons) {
    if (isLessonDue(round) && talentSkill(learn(round.talents, subType).at(-1) as CanyonTalent)) {
      learnTalent(round, subType);
    }
  }
}
