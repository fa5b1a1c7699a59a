import type { Triple } from '#config/column/columns';
import { AvatarLO } from '#config/table/heroes';
import {
  SummonerDermaLO,
  SummonerTitleLO,
  SummonerUpGradeLO,
  SummonerUpSectionLO,
} from '#config/table/player';
import { Attr } from '#proxy/proto/BattleProto';
import { ColorType } from '#proxy/proto/CommonProto';
import { FIGHTER_GROWTH, LEVELS_PER_SECTION, TOP_LEVEL } from '#rules/growth/stageStrength';
import { blank, rows } from '../format/TableContent';
import { diamonds, gold, Item, item } from './codes';
import { price, range, round } from './curves';
import { bonuses } from './heroes';
import { say } from './say';
import { Way } from './ways';

/** Damage of a tap, in hundredths: at level 1 and with each level. Whole points, as screens show no fractions. */
const TAP = { first: 1200, level: 200 };
const SECTIONS = TOP_LEVEL / LEVELS_PER_SECTION;
/** Damage that a section adds. It grows as heroes do by their sections, so that taps and torches stay useful. */
function sectionDamage(section: number): number {
  const level = section * LEVELS_PER_SECTION;
  return Math.round((TAP.first + TAP.level * level) * (FIGHTER_GROWTH ** level - 1));
}

/** Costs of reaching a level, and of leaving a section. */
export const levelCosts = (level: number): Triple[] =>
  level > 1 ? [item(Item.SummonerFeather, round(1 + 0.3 * price(level)))] : [];
export const sectionCosts = (section: number): Triple[] =>
  section < SECTIONS - 1
    ? [item(Item.SummonerFeather, round(0.6 * price((section + 1) * LEVELS_PER_SECTION)))]
    : [];

const { EColorTypeGreen: Green, EColorTypeBlue: Blue, EColorTypePurple: Purple } = ColorType;
const { EColorTypeOrange: Orange, EColorTypeRed: Red, EColorTypeLegend: Legend } = ColorType;

const FIRST_LOOK = 100001;
type Look = readonly [model: string, color: ColorType, name: string, costs: Triple[], share: number];
/** Looks of the summoner. Players start with the first. `share`: the bonus on the main attributes of all heroes. */
const wardrobe: readonly Look[] = [
  ['person_mage', Blue, say('见习召唤师', 'Apprentice'), [], 0],
  ['santa_claus', Orange, say('冬日礼袍', 'Winter Robe'), [diamonds(2000)], 0.03],
  ['person_elf', Green, say('林间猎装', 'Woodland Garb'), [item(Item.SummonerFeather, 3000)], 0.01],
  ['person_fairy', Purple, say('蝶翼纱裙', 'Fairy Wings'), [diamonds(1200)], 0.02],
  ['ninja', Red, say('夜行忍装', 'Night Ninja'), [diamonds(4000)], 0.04],
  ['person_genie', Legend, say('神灯外袍', 'Out of the Lamp'), [diamonds(8000)], 0.05],
];
const looks = wardrobe.map(([model, color, name, costs, share], place) => {
  return { code: FIRST_LOOK + place, model, color, name, costs, attr: share ? bonuses(share) : [] };
});

/** Titles, whose words are part of their pictures. */
const titles = [
  { code: 1, color: Green, costs: [gold(50_000)], share: 0.005, jumpModule: Way.Adventure },
  { code: 2, color: Blue, costs: [gold(2_000_000)], share: 0.01, jumpModule: Way.GoldenTouch },
  { code: 3, color: Purple, costs: [diamonds(1000)], share: 0.015, jumpModule: Way.Tasks },
  { code: 4, color: Orange, costs: [diamonds(3000)], share: 0.025, jumpModule: Way.Tasks },
  { code: 5, color: Red, costs: [item(Item.WishStar, 600)], share: 0.04, jumpModule: 0 },
];

export default [
  rows(
    SummonerUpGradeLO,
    range(1, TOP_LEVEL).map((level) => ({
      level,
      attr: [[Attr.Atk, TAP.first + TAP.level * (level - 1)]] as const,
      costs: levelCosts(level),
    })),
  ),
  rows(
    SummonerUpSectionLO,
    range(0, SECTIONS).map((section) => ({
      section,
      attr: [[Attr.Atk, sectionDamage(section)]] as const,
      costs: sectionCosts(section),
      maxLevel: (section + 1) * LEVELS_PER_SECTION,
    })),
  ),
  rows(
    SummonerDermaLO,
    looks.map(({ code, color, costs, attr }, place) => ({
      code,
      color,
      costs,
      attr,
      startDerma: place ? 0 : 1,
      starPoint: 5 * color,
    })),
  ),
  rows(
    SummonerTitleLO,
    titles.map(({ share, ...title }) => ({
      ...title,
      attr: bonuses(share),
      titleIcon: `chenghao_${title.code}`,
    })),
  ),
  rows(
    AvatarLO,
    looks.map(({ code, model, color, name }) => ({
      ...blank(AvatarLO),
      code,
      name,
      avatar: model,
      avatar2: model,
      avatar3: model,
      avatarFull: model,
      dermaPic: model,
      model,
      size: 25,
      dermaColor: color,
    })),
  ),
];
