import type { Triple } from '#config/column/columns';
import { AvatarLO } from '#config/table/heroes';
import { SummonerDermaLO, SummonerUpGradeLO, SummonerUpSectionLO } from '#config/table/player';
import { EAttrType_Battle_Enum as Attr } from '#proxy/proto/BattleProto';
import { EColorType_Common_Enum as Color } from '#proxy/proto/CommonProto';
import { blank, rows } from '../format/TableContent';
import { diamonds, gold, Item, item } from './codes';
import { FIGHTER_GROWTH, price, range, round } from './curves';
import { bonuses, LEVELS_PER_SECTION, TOP_LEVEL } from './heroes';
import { say } from './say';

/** Damage of a tap, in hundredths: at level 1 and with each level. */
const TAP = { first: 3000, level: 300 };
const SECTIONS = TOP_LEVEL / LEVELS_PER_SECTION;
/** Sections bring what heroes get from theirs, so that a tap and a torch always count beside them. */
function sectionDamage(section: number): number {
  const level = section * LEVELS_PER_SECTION;
  return Math.round((TAP.first + TAP.level * level) * (FIGHTER_GROWTH ** level - 1));
}

/** What it takes to come to a level, and to leave a section. */
export const levelCosts = (level: number): Triple[] =>
  level > 1
    ? [item(Item.SummonerFeather, round(1 + 0.3 * price(level))), gold(round(15 * price(level)))]
    : [];
export const sectionCosts = (section: number): Triple[] => {
  const cost = price((section + 1) * LEVELS_PER_SECTION);
  return section < SECTIONS - 1
    ? [item(Item.SummonerFeather, round(0.6 * cost)), gold(round(150 * cost))]
    : [];
};

/** Battles show the first one wherever a summoner has no look of his own. */
const looks = [
  {
    code: 100001,
    model: 'person_mage',
    color: Color.EColorTypeBlue,
    name: say('见习召唤师', 'Apprentice Summoner'),
    costs: [],
  },
  {
    code: 100002,
    model: 'santa_claus',
    color: Color.EColorTypeOrange,
    name: say('冬日礼袍', 'Winter Robe'),
    costs: [diamonds(2000)],
  },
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
    looks.map(({ code, color, costs }, place) => ({
      code,
      color,
      startDerma: place ? 0 : 1,
      costs,
      attr: place ? bonuses(0.03) : [],
      starPoint: 10 * place,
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
