import type { Triple } from '#config/column/columns';
import {
  AvatarLO,
  HeroAwakeLO,
  HeroDermaLO,
  HeroHandbookLO,
  HeroLO,
  HeroSectionLO,
  HeroStarHandbookLO,
  HeroUpgradeCostsLO,
  HeroUpstarCostsLO,
} from '#config/table/heroes';
import { Attr, AttrForm } from '#proxy/proto/BattleProto';
import { ColorType } from '#proxy/proto/CommonProto';
import { FIGHTER_GROWTH, LEVELS_PER_SECTION, TOP_LEVEL } from '#rules/growth/stageStrength';
import { blank, rows } from '../format/TableContent';
import { chipCode, diamonds, gold, heroCode, Item, item } from './codes';
import { attributes, builds, growth, price, range, round } from './curves';
import { introduce } from './introduce';
import { awakenedPassive, passivesOf } from './passives';
import { type Kind, roster } from './roster';
import { say } from './say';
import { CHIPS_PER_HERO } from './shards';
import { AWAKENED, normalSkillOf, SKILL_LEVELS, skillOf } from './skills';

const TOP_STAR = 30;
/** Top star of white and green heroes. From there on the laboratory improves them. */
const SIMPLE_TOP_STAR = 15;
export const topStarOf = ({ color }: Kind): number =>
  color <= ColorType.EColorTypeGreen ? SIMPLE_TOP_STAR : TOP_STAR;
/** Heroes awaken at these stars. */
export const AWAKENING = [26, 27, 28, 29] as const;
/** Factors on a hero's strength for each star, and for each step of quality. */
const [STAR_GROWTH, COLOR_GROWTH] = [1.05, 1.12];
/** Heroes grow by less than enemies with each level: the rest comes with their gear. */
const LEVEL_GROWTH = 0.065;
const FULL_ANGER = 200;
/** Size of fighters in percent of their models, which are about 440 units high. */
const FIGHTER_SIZE = 25;
/** Sections of the hero at which its skills open, by slot. */
const SKILL_SECTIONS = [0, 0, 1, 3, 6];
/** Rank badge of a hero by quality, 0 being the best. */
const tiers: Partial<Record<ColorType, number>> = {
  [ColorType.EColorTypeLegend]: 0,
  [ColorType.EColorTypeRed]: 0,
  [ColorType.EColorTypeOrange]: 1,
  [ColorType.EColorTypePurple]: 3,
};
const NO_TIER = 5;

/** 100 % in ten-thousandths. */
const WHOLE = 10000;
export const bonuses = (share: number) =>
  [Attr.Atk, Attr.Life, Attr.Defence].map((attr): [number, number] => [
    AttrForm.Bonus + attr,
    Math.round(share * WHOLE),
  ]);

/** Honey for the next level. */
export const honeyFor = (level: number): number => round(5 * price(level));
/** Costs of the step into a section. */
export const sectionCosts = (section: number): Triple[] => [
  item(Item.Horn, round(0.3 * price(LEVELS_PER_SECTION * section))),
];

const starsOf = (hero: Kind) => range(1, topStarOf(hero));

/** The pictures of heroes bear the names of their models. */
const pictureName = (model: string) => model.replaceAll('-', '_');

function formOf(hero: Kind, star: number) {
  const build = builds[hero.profession];
  if (!build) throw new Error(`Profession ${hero.profession} has no build`);
  const power = STAR_GROWTH ** (star - 1) * COLOR_GROWTH ** (hero.color - 1);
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
    upAttr: growth(power, build, LEVEL_GROWTH),
    normalSkill: normalSkillOf(hero.profession),
    skillUnlock: SKILL_SECTIONS,
    actSkill: skillOf(
      pictureName(hero.model),
      hero.race,
      hero.profession,
      Math.min(SKILL_LEVELS, Math.ceil(star / 5)),
    ),
    posSkill1,
    posSkill2,
    posSkill3,
    initEnergy: build.anger,
    maxEnergy: FULL_ANGER,
    isShow: 1,
    isStar: 1,
    tier: tiers[hero.color] ?? NO_TIER,
    color: hero.color,
    quality: hero.color,
    starPoint: hero.color,
    chipRewards: [item(chipCode(hero.kind), CHIPS_PER_HERO)],
    avatarCode: hero.kind,
  };
}

/** Shards for the next star. Simple heroes reach their top star when they have come seven times. */
const shardsFor = (hero: Kind, star: number) =>
  10 * (topStarOf(hero) === TOP_STAR ? Math.ceil(star / 5) : Math.ceil(star / 10));

function stepOf(hero: Kind, star: number) {
  const isLast = star === topStarOf(hero);
  return {
    code: heroCode(hero.kind, star),
    nextCode: isLast ? 0 : heroCode(hero.kind, star + 1),
    level: 5 * star,
    costs: isLast ? [] : [item(chipCode(hero.kind), shardsFor(hero, star)), gold(round(2000 * star ** 2))],
    // The bonus that this star has brought.
    upAttr: bonuses(STAR_GROWTH - 1),
  };
}

/** Each awakening improves one more skill. */
function awakeningOf({ kind, model, race, profession }: Kind, step: number) {
  const [posSkill1, posSkill2, posSkill3] = passivesOf(kind).map((skill, slot) =>
    step > slot + 1 ? awakenedPassive(skill) : skill,
  );
  return {
    subType: kind,
    awakeLevel: step,
    attr: bonuses(0.1 * step),
    cost: [item(chipCode(kind), 50 * step), gold(2_000_000 * step)],
    actSkill: skillOf(pictureName(model), race, profession, AWAKENED),
    posSkill1,
    posSkill2,
    posSkill3,
  };
}

/** Names of voice clips. */
const talksOf = (model: string) => [1, 2].map((clip) => `${pictureName(model)}_${clip}`);

const avatarOf = (model: string) => ({
  ...blank(AvatarLO),
  avatar: pictureName(model),
  avatar2: pictureName(model),
  avatar3: pictureName(model),
  avatarFull: pictureName(model),
  model: pictureName(model),
  dermaPic: pictureName(model),
  size: FIGHTER_SIZE,
  talks: talksOf(model),
});

// --- skins: for some of the best heroes, and for a companion of the first day ---

const FIRST_SKIN = 500;
const { EColorTypePurple: Purple, EColorTypeOrange: Orange, EColorTypeRed: Red } = ColorType;
/** What a skin costs, and what it adds, by its quality. */
const worth: Partial<Record<ColorType, readonly [price: number, share: number]>> = {
  [Purple]: [600, 0.03],
  [Orange]: [1500, 0.05],
  [Red]: [3000, 0.08],
};
const skins = (
  [
    ['phoenix-bird', 'hatching-chick', '初生小凤凰', 'Just Hatched', Orange],
    ['whale', 'dolphin', '海豚泳装', 'Dolphin Suit', Orange],
    ['t-rex', 'dodo', '渡渡鸟戏服', 'Dodo Costume', Orange],
    ['unicorn', 'carousel-horse', '旋转木马', 'Merry-Go-Round', Red],
    ['phoenix-bird', 'goose', '天鹅湖', 'Swan Lake', Red],
    ['whale', 'spouting-whale', '喷泉巨鲸', 'Fountain Whale', Red],
    ['phoenix-bird', 'front-facing-baby-chick', '小鸡睡衣', 'Chick Pyjamas', Purple],
    ['dog-face', 'poodle', '贵宾造型', 'Poodle Cut', Purple],
  ] as const
).map(([wearer, model, name, english, color], place) => {
  const hero = roster.find((each) => each.model === wearer);
  if (!hero) throw new Error(`No hero has the model ${wearer}, for which there is a skin`);
  return { code: FIRST_SKIN + place + 1, hero, model, name: say(name, english), color };
});

export default [
  rows(
    HeroLO,
    roster.flatMap((hero) => starsOf(hero).map((star) => formOf(hero, star))),
  ),
  rows(AvatarLO, [
    ...roster.map(({ kind, model, name, english, color, race, profession }) => ({
      ...avatarOf(model),
      code: kind,
      name: say(name, english),
      desc: introduce(race, profession),
      dermaColor: color,
    })),
    ...skins.map(({ code, name, model, hero, color }) => ({
      ...avatarOf(model),
      code,
      name,
      desc: introduce(hero.race, hero.profession),
      dermaColor: color,
    })),
  ]),
  rows(
    HeroDermaLO,
    skins.map(({ code, hero, color }) => {
      const [price, share] = worth[color] ?? [0, 0];
      return {
        code,
        color,
        subType: hero.kind,
        starPoint: 2 * color,
        attr: bonuses(share),
        costs: [diamonds(price)],
      };
    }),
  ),
  rows(
    HeroUpstarCostsLO,
    roster.flatMap((hero) => starsOf(hero).map((star) => stepOf(hero, star))),
  ),
  rows(
    HeroAwakeLO,
    roster
      .filter((hero) => topStarOf(hero) === TOP_STAR)
      .flatMap((hero) => AWAKENING.map((_, step) => awakeningOf(hero, step + 1))),
  ),
  rows(
    HeroHandbookLO,
    roster.map(({ kind }) => ({ subType: kind, code: heroCode(kind, 1) })),
  ),
  rows(
    HeroStarHandbookLO,
    // Points for each reward: few enough for the first heroes, thousands for all heroes with all stars.
    range(1, 50).map((step) => ({ id: 2.5 * step * (step + 1), reward: [diamonds(50 + 10 * step)] })),
  ),
  rows(
    HeroSectionLO,
    range(1, TOP_LEVEL / LEVELS_PER_SECTION - 1).map((id) => ({
      id,
      level: id * LEVELS_PER_SECTION,
      costs: sectionCosts(id),
      // Each section multiplies the attributes that the hero has by then.
      attr: bonuses(FIGHTER_GROWTH ** LEVELS_PER_SECTION - 1),
    })),
  ),
  rows(
    HeroUpgradeCostsLO,
    range(1, TOP_LEVEL).map((level) => ({ level, costs: honeyFor(level) })),
  ),
];
