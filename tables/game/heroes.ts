import {
  AvatarLO,
  HeroHandbookLO,
  HeroLO,
  HeroSectionLO,
  HeroStarHandbookLO,
  HeroUpgradeCostsLO,
  HeroUpstarCostsLO,
} from '#config/table/heroes';
import { blank, rows } from '../format/TableContent';
import { chipCode, diamonds, gold, heroCode, Item, item } from './codes';
import { attributes, builds, growth, range, round } from './curves';
import { type Kind, roster } from './roster';
import { say } from './say';
import { activeSkillOf, normalSkillOf, passivesOf, SKILL_LEVELS } from './skills';

export const TOP_STAR = 10;
export const TOP_LEVEL = 240;
const LEVELS_PER_SECTION = 20;
/** Each star makes a hero so much stronger. */
const STAR_GROWTH = 1.12;
const START_ANGER = 50;
const FULL_ANGER = 200;
/** Models stand some 440 units high; fighters are a quarter of that. */
const FIGHTER_SIZE = 25;
const CHIPS_PER_HERO = 30;
/** Sections of the hero at which its skills open, by slot. */
const SKILL_SECTIONS = [0, 0, 1, 2, 4];

/** The better the quality, the more stars a hero has from the start, one for the simplest. */
export const firstStar = ({ color }: Kind): number => color - 1;
const starsOf = (hero: Kind) => range(firstStar(hero), TOP_STAR - firstStar(hero) + 1);

/** The pictures of heroes bear the names of their models. */
const pictureName = (model: string) => model.replaceAll('-', '_');

function formOf(hero: Kind, star: number) {
  const build = builds[hero.profession];
  if (!build) throw new Error(`Nobody fights as profession ${hero.profession}`);
  // A rare hero is some stars ahead of a simple one, and a little more than that.
  const power = STAR_GROWTH ** (star - 1) * (1 + 0.04 * hero.color);
  const skillLevel = Math.min(SKILL_LEVELS, 1 + Math.floor((star - firstStar(hero)) / 2));
  const [posSkill1, posSkill2, posSkill3] = passivesOf(hero.kind);
  return {
    ...blank(HeroLO),
    code: heroCode(hero.kind, star),
    subType: hero.kind,
    race: hero.race,
    profession: hero.profession,
    initStar: star,
    maxLevel: TOP_LEVEL,
    baseAttr: attributes(power, build),
    upAttr: growth(power, build),
    normalSkill: normalSkillOf(hero.profession),
    skillUnlock: SKILL_SECTIONS,
    actSkill: activeSkillOf(hero.race, hero.profession, skillLevel),
    posSkill1,
    posSkill2,
    posSkill3,
    initEnergy: START_ANGER,
    maxEnergy: FULL_ANGER,
    isShow: 1,
    isStar: 1,
    color: hero.color,
    quality: hero.color,
    starPoint: hero.color,
    chipRewards: [item(chipCode(hero.kind), CHIPS_PER_HERO)],
    avatarCode: hero.kind,
  };
}

const chipsFor = (star: number) => [5, 10, 15, 20, 30, 40, 60, 80, 120][star - 1] ?? 0;

function stepOf(hero: Kind, star: number) {
  const isLast = star === TOP_STAR;
  return {
    code: heroCode(hero.kind, star),
    nextCode: isLast ? 0 : heroCode(hero.kind, star + 1),
    level: 10 * (star - firstStar(hero)) + 10,
    costs: isLast ? [] : [item(chipCode(hero.kind), chipsFor(star)), gold(round(3000 * 1.9 ** star))],
    upAttr: isLast ? [] : [601, 602, 603].map((bonus): [number, number] => [bonus, 1200]),
  };
}

const talks = [
  say('今天也要加油！', "Let's do our best today!"),
  say('跟着我，准没错。', 'Follow me, it will be fine.'),
];

export const heroes = [
  rows(
    HeroLO,
    roster.flatMap((hero) => starsOf(hero).map((star) => formOf(hero, star))),
  ),
  rows(
    AvatarLO,
    roster.map((hero) => ({
      ...blank(AvatarLO),
      code: hero.kind,
      name: say(hero.name, hero.english),
      avatar: pictureName(hero.model),
      avatar2: pictureName(hero.model),
      avatar3: pictureName(hero.model),
      avatarFull: pictureName(hero.model),
      model: pictureName(hero.model),
      size: FIGHTER_SIZE,
      talks,
      dermaColor: hero.color,
    })),
  ),
  rows(
    HeroUpstarCostsLO,
    roster.flatMap((hero) => starsOf(hero).map((star) => stepOf(hero, star))),
  ),
  rows(
    HeroHandbookLO,
    roster.map((hero) => ({ subType: hero.kind, code: heroCode(hero.kind, firstStar(hero)) })),
  ),
  rows(
    HeroStarHandbookLO,
    range(1, 20).map((step) => ({ id: step * 15, reward: [diamonds(50 + 10 * step)] })),
  ),
  rows(
    HeroSectionLO,
    range(1, TOP_LEVEL / LEVELS_PER_SECTION - 1).map((id) => ({
      id,
      level: id * LEVELS_PER_SECTION,
      costs: [item(Item.Horn, round(20 * 1.7 ** id)), gold(round(5000 * 1.8 ** id))],
      attr: [601, 602, 603].map((bonus): [number, number] => [bonus, 500 * id]),
    })),
  ),
  rows(
    HeroUpgradeCostsLO,
    range(1, TOP_LEVEL).map((level) => ({ level, costs: round(10 * 1.045 ** level + 4 * level) })),
  ),
];
