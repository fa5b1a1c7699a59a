import type { Triple } from '#config/column/columns';
import {
  EquipLO,
  EquipSuitLO,
  EquipUpgradeCostsLO,
  EquipUpsectionCostsLO,
  RuneLO,
  RuneUnlockLO,
} from '#config/table/gear';
import { Attr, AttrForm } from '#proxy/proto/BattleProto';
import { ColorType, EntityType } from '#proxy/proto/CommonProto';
import { RuneColor } from '#proxy/proto/RuneProto';
import { codeOf } from '#rules/growth/entityCodes';
import { blank, rows } from '../format/TableContent';
import { gold, Item, item } from './codes';
import { price, range, round } from './curves';
import { say } from './say';

// --- equipment: one piece for each part of the body, which grows with the team ---

const pieces = [
  { name: say('武器', 'Weapon'), attr: Attr.Atk, worth: 475, takesGold: false },
  { name: say('头盔', 'Helmet'), attr: Attr.Life, worth: 1700, takesGold: true },
  { name: say('铠甲', 'Armour'), attr: Attr.Defence, worth: 170, takesGold: false },
  { name: say('靴子', 'Boots'), attr: Attr.Life, worth: 1520, takesGold: true },
].map((piece, place) => ({ code: codeOf(EntityType.EEntityTypeEquip, place + 1), ...piece }));

export const PIECES = pieces.length;

/**
 * Factor on the worth of a piece by its level. One level of all pieces strengthens a hero half to three quarters as
 * much as a level of its own. Later levels bring a little more, as heroes grow by their stars, too. Even the first ones
 * are of use.
 */
const gainAt = (level: number) => (level + 3) ** 1.1;

export const SECTIONS = 12;
export const LEVELS_PER_SECTION = 20;
/**
 * What the next level of a piece takes. In the first section that is iron and gold; later some pieces take only iron
 * and the others only gold, so that each is of use without the other.
 */
function levelCosts(level: number, takesGold: boolean): Triple[] {
  const cost = price(level);
  const leather = item(Item.Leather, Math.max(1, round(0.06 * cost)));
  if (level < LEVELS_PER_SECTION)
    return [item(Item.Iron, round(2 + 0.6 * cost)), leather, gold(round(8 * cost))];
  return [takesGold ? gold(round(56 * cost)) : item(Item.Iron, round(1.2 * cost)), leather];
}
/** Costs of the next level of all pieces of a hero. */
export const suitLevelCosts = (level: number): Triple[] =>
  pieces.flatMap(({ takesGold }) => levelCosts(level, takesGold));
/** Costs of leaving a section for the next one. */
export const sectionCosts = (section: number): Triple[] =>
  section < SECTIONS
    ? [Item.Rivet, Item.Thread].map((code) => item(code, round(0.15 * price(section * LEVELS_PER_SECTION))))
    : [];

const sectionNames = [
  ['木制', 'Wooden'],
  ['铁制', 'Iron'],
  ['精钢', 'Steel'],
  ['白银', 'Silver'],
  ['黄金', 'Golden'],
  ['水晶', 'Crystal'],
  ['秘银', 'Mithril'],
  ['星辰', 'Starlit'],
  ['龙鳞', 'Dragonscale'],
  ['神圣', 'Hallowed'],
  ['日冕', 'Sunlit'],
  ['创世', 'Genesis'],
] as const;

const upgrades = pieces.flatMap(({ code, attr, worth, takesGold }) =>
  range(1, SECTIONS * LEVELS_PER_SECTION).map((level) => ({
    code,
    level,
    // Without a bonus for sections: those of the hero raise the gear, too.
    attr: [[attr, Math.round(worth * gainAt(level))]] as const,
    costs: levelCosts(level, takesGold),
  })),
);

const sections = pieces.flatMap(({ code, name }, place) =>
  sectionNames.map(([section, english], number) => ({
    code,
    section: number + 1,
    name: say(`${section}${name}`, `${english} ${['Weapon', 'Helmet', 'Armour', 'Boots'][place]}`),
    color: Math.min(ColorType.EColorTypeLegend, 1 + Math.ceil((number + 1) / 2)),
    costs: sectionCosts(number + 1),
    maxLevel: (number + 1) * LEVELS_PER_SECTION,
  })),
);

const suits = range(1, SECTIONS).map((sectionLevel) => ({
  sectionLevel,
  suits: [
    { needNum: 2, attrs: [[AttrForm.Share + Attr.Atk, 200 * sectionLevel]] as const },
    { needNum: 4, attrs: [[AttrForm.Share + Attr.Life, 300 * sectionLevel]] as const },
  ],
}));

// --- runes ---

const RUNE_LEVELS = 5;
const runes = [
  [RuneColor.Red, 'thing/rune_red', '力量符文', 'Rune of Might', Attr.Atk],
  [RuneColor.Green, 'thing/rune_green', '生命符文', 'Rune of Life', Attr.Life],
  [RuneColor.Blue, 'thing/rune_blue', '守护符文', 'Rune of Warding', Attr.Defence],
] as const;
/** Slots for runes come in three groups: blue, red and green. */
const SLOT_KINDS = [RuneColor.Blue, RuneColor.Red, RuneColor.Green];
const SLOTS_PER_KIND = 9;
/** The stage that opens the first slots. */
const FIRST_SLOTS = 50;
/** The stage that opens one of the later slots: every 5 stages at first, then every 14, so that a next one is near. */
const slotStage = (place: number) => FIRST_SLOTS + 5 * Math.min(place, 8) + 14 * Math.max(0, place - 8);
/** Bonus of a rune of the first level, and of each further level, in ten-thousandths. A hero wears nine of a kind. */
const [RUNE_WORTH, RUNE_GROWTH] = [100, 50];
/** Gold for a broken rune of the first level. It doubles with each level. */
const RUNE_GOLD = 5000;

const runeCode = (type: RuneColor, level: number) => codeOf(EntityType.EEntityTypeRune, type * 100 + level);

/** Stages from which the cups hold runes of level 2, 3, 4 and 5. */
const BETTER_RUNES = [110, 180, 250, 320];
/** The runes in the cup of a stage, one of each kind. */
export function runesAt(stage: number): Triple[] {
  const level = 1 + BETTER_RUNES.filter((from) => stage >= from).length;
  return runes.map(([type]) => [EntityType.EEntityTypeRune, runeCode(type, level), 1]);
}

const runeRows = runes.flatMap(([type, icon, name, english, attr]) =>
  range(1, RUNE_LEVELS).map((level) => ({
    ...blank(RuneLO),
    code: runeCode(type, level),
    type,
    level,
    attr: [[AttrForm.Share + attr, RUNE_WORTH + RUNE_GROWTH * (level - 1)]] as const,
    chipReward: [gold(RUNE_GOLD * 2 ** (level - 1))],
    icon,
    name: say(name, english),
    color: level + 1,
  })),
);

export default [
  rows(
    EquipLO,
    pieces.map(({ code, name }) => ({ code, name })),
  ),
  rows(EquipUpgradeCostsLO, upgrades),
  rows(EquipUpsectionCostsLO, sections),
  rows(EquipSuitLO, suits),
  rows(RuneLO, runeRows),
  rows(
    RuneUnlockLO,
    SLOT_KINDS.flatMap((type, group) =>
      range(1, SLOTS_PER_KIND).map((place) => ({
        pos: group * SLOTS_PER_KIND + place,
        type,
        // The first three at once, one of each kind. The others follow one by one, from group to group.
        condition: slotStage(Math.max(0, (place - 2) * SLOT_KINDS.length + group + 1)),
      })),
    ),
  ),
];
