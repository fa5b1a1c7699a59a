/** Magic artifacts: what a hero wears, what it is fed with, and what can be engraved on it. */

import type { Pair, Triple } from '#config/column/columns';
import { ModuleHelpLO } from '#config/table/guide';
import { ItemLO, ItemTypeLO } from '#config/table/items';
import {
  MagicalArtifactUpgradeLO,
  MagicalLO,
  MagicalPoolLO,
  MagicalPositionAttrLO,
  MagicalReformStarLO,
  MagicalSectionLO,
  MagicalUpgradeLO,
  MagicalUpstarLO,
} from '#config/table/magicals';
import { Attr, AttrForm } from '#proxy/proto/BattleProto';
import { ColorType, EntityType, Feature } from '#proxy/proto/CommonProto';
import { MagicalType } from '#proxy/proto/MagicalProto';
import { ItemType } from '#proxy/proto/PropProto';
import { codeOf } from '#rules/growth/entityCodes';
import { blank, rows } from '../format/TableContent';
import { Item, item } from './codes';
import { range } from './curves';
import { makeItem } from './makeItem';
import { TAUGHT_PASSIVES, taughtLevels } from './passives';
import { say } from './say';
import { Way, waysOf } from './ways';

const {
  EColorTypeBlue: Blue,
  EColorTypePurple: Purple,
  EColorTypeOrange: Orange,
  EColorTypeRed: Red,
} = ColorType;
const magicalCode = (number: number) => codeOf(EntityType.EEntityTypeMagical, number);

// --- the lines that an artifact may bear ---

const STARS = 5;
const stars = range(0, STARS + 1);
/** What a line gives at first, in ten-thousandths. Each star adds half as much again. */
const gains = [
  [Attr.Atk, 300, 'attack', say('攻击铭文', 'Engraving of Attack')],
  [Attr.Life, 300, 'red_heart', say('生命铭文', 'Engraving of Life')],
  [Attr.Defence, 400, 'shield', say('防御铭文', 'Engraving of Defence')],
  [Attr.Speed, 100, 'dashing_away', say('速度铭文', 'Engraving of Speed')],
  [Attr.Crit, 200, 'collision', say('暴击铭文', 'Engraving of Fury')],
  [Attr.Miss, 100, 'leaf_fluttering_in_wind', say('闪避铭文', 'Engraving of Dodging')],
  [Attr.Parry, 200, 'boxing_glove', say('格挡铭文', 'Engraving of Parrying')],
  [Attr.HurtRate, 150, 'fire', say('增伤铭文', 'Engraving of Damage')],
] as const;
/** Codes of the first line with an attribute, and of the first with a skill. */
const [FIRST_GAIN, FIRST_SKILL] = [1, 101];
const gainLines = gains.map((_, place) => FIRST_GAIN + place);
const skillLines = range(0, TAUGHT_PASSIVES).map((place) => FIRST_SKILL + place);

const lines = [
  ...gains.flatMap(([attr, worth], place) =>
    stars.map((level) => ({
      code: FIRST_GAIN + place,
      level,
      skill: 0,
      attr: [[AttrForm.Share + attr, worth * (1 + level / 2)]] as const,
    })),
  ),
  ...skillLines.flatMap((code, place) =>
    taughtLevels(place).map((skill, level) => ({ code, level, skill, attr: [] })),
  ),
];

/** Only the better artifacts may come with a skill. */
const [PLAIN_POOL, FINE_POOL] = [1, 2];
const pools = [
  ...gainLines.map((id) => ({ poolId: PLAIN_POOL, id })),
  ...[...gainLines, ...skillLines].map((id) => ({ poolId: FINE_POOL, id })),
];

/** Attributes of the four places for artifacts. Stars on a place raise them, whatever artifact is there. */
const places = [Attr.Atk, Attr.Life, Attr.Defence, Attr.Atk];
const PLACE_GAIN = 200;
/** Artifacts or star stones that each further star of a place takes. */
const STAR_COSTS = [0, 1, 1, 2, 2, 3];

// --- the artifacts ---

/** By quality: top level, gain per level in ten-thousandths, possible numbers of lines, experience for the eater. */
const qualities: Partial<
  Record<ColorType, { levels: number; gain: number; lines: readonly number[]; exp: number }>
> = {
  [Blue]: { levels: 10, gain: 100, lines: [1, 2], exp: 100 },
  [Purple]: { levels: 15, gain: 100, lines: [2], exp: 250 },
  [Orange]: { levels: 15, gain: 200, lines: [2, 3], exp: 600 },
  [Red]: { levels: 20, gain: 200, lines: [2, 3], exp: 1500 },
};

const artifacts = (
  [
    ['crystal_ball', Purple, Attr.Atk, '预言水晶球', 'Crystal Ball'],
    ['magic_wand', Orange, Attr.Atk, '星尘魔杖', 'Stardust Wand'],
    ['hourglass_done', Red, Attr.Defence, '时光沙漏', 'Hourglass of Ages'],
    ['trident_emblem', Red, Attr.Atk, '海王三叉戟', 'Trident of the Deep'],
    ['nazar_amulet', Blue, Attr.Defence, '守望护符', 'Watchful Amulet'],
    ['bell', Blue, Attr.Atk, '晨曦铃铛', 'Bell of Dawn'],
  ] as const
).map(([icon, color, attr, name, english], place) => ({
  code: magicalCode(place + 1),
  icon,
  color,
  attr,
  name: say(name, english),
  quality: qualities[color] ?? { levels: 1, gain: 0, lines: [1], exp: 0 },
}));
const tales = [
  say('它看见的，总会发生。', 'What it sees will come true.'),
  say('挥一挥，星星落下来。', 'One wave, and stars fall.'),
  say('让美好的时刻慢一点。', 'Good moments last a little longer.'),
  say('听，潮水在回应。', 'Listen: the tide replies.'),
  say('它从不闭上眼睛。', 'It never closes its eye.'),
  say('一声清响，黑夜退去。', 'One clear note, and the night is gone.'),
];

/** Experience for reaching a level. */
const expOf = (level: number) => (level > 1 ? 50 * level : 0);
const levels = artifacts.flatMap(({ code, attr, quality }) =>
  range(1, quality.levels).map((level) => ({
    code,
    level,
    exp: expOf(level),
    attr: [AttrForm.Share + attr, AttrForm.Share + Attr.Life].map(
      (type): Pair => [type, quality.gain * level],
    ),
  })),
);

enum Material {
  Dust = 101,
  Essence = 102,
  StarStone = 201,
}
const materials = [
  {
    code: magicalCode(Material.Dust),
    icon: 'sparkles',
    color: Blue,
    type: MagicalType.Exp,
    decomposeExp: 50,
    name: say('星尘粉末', 'Stardust'),
    desc: say('用于提升神器等级', 'Raises the level of artifacts'),
  },
  {
    code: magicalCode(Material.Essence),
    icon: 'dizzy',
    color: Purple,
    type: MagicalType.Exp,
    decomposeExp: 200,
    name: say('星辰精华', 'Essence of Stars'),
    desc: say('用于提升神器等级，效果显著', 'Raises the level of artifacts by a lot'),
  },
  {
    code: magicalCode(Material.StarStone),
    icon: 'glowing_star',
    color: Orange,
    type: MagicalType.Star,
    name: say('升星石', 'Star Stone'),
    desc: say('神器升星时可代替同名神器', 'Stands in for a duplicate when an artifact gains a star'),
  },
];

// --- the reform of those that have all their stars ---

const SECTIONS = 3;
const LEVELS_PER_SECTION = 5;
/** Bonus of a reform level in ten-thousandths, and what a reform star adds to the artifact's attributes in percent. */
const [REFORM_GAIN, REFORM_STAR] = [100, 5];
const dust = (num: number): Triple => item(Item.TransformDust, num);

const reformable = artifacts.filter(({ color }) => color >= Red);
const reformLevels = reformable.flatMap(({ code, attr }) =>
  range(0, SECTIONS * LEVELS_PER_SECTION + 1).map((level) => ({
    code,
    level,
    costs: level ? [dust(Math.ceil(level / 2))] : [],
    attr: [[AttrForm.Share + attr, REFORM_GAIN * level]] as const,
  })),
);
const reformSections = reformable.flatMap(({ code }) =>
  range(0, SECTIONS + 1).map((id) => ({
    code,
    id,
    level: id * LEVELS_PER_SECTION,
    exSkill: [],
    // Purple artifacts without stars.
    costs: id ? [[Purple, 0, id] as const] : [],
    attr: [[AttrForm.Share + Attr.Life, 2 * REFORM_GAIN * id]] as const,
  })),
);
const reformStars = range(0, SECTIONS + 1).map((id) => ({
  id,
  costs: id ? [dust(5 * id)] : [],
  attr: REFORM_STAR * id,
  section: id,
  color: id === SECTIONS ? ColorType.EColorTypeLegend : 0,
}));

// --- engravings ---

const FIRST_ENGRAVING = 30000901;
const engraving = (place: number, icon: string, color: ColorType, name: string, desc: string, line: number) =>
  makeItem(FIRST_ENGRAVING + place, icon, color, name, desc, {
    type: ItemType.EPropTypeMagicalEngrave,
    effect: [line],
  });
/** Animals that are known for the skills, and name them. */
const masters = [
  ['lion', '雄狮', 'Lion'],
  ['turtle', '乌龟', 'Turtle'],
  ['rabbit', '兔子', 'Rabbit'],
  ['eagle', '老鹰', 'Eagle'],
] as const;
const engravings = [
  ...gains.map(([, , icon, name], place) =>
    engraving(
      place,
      icon,
      Orange,
      name,
      say('可在神器上刻印一条属性', 'Engraves a stat on an artifact'),
      FIRST_GAIN + place,
    ),
  ),
  ...skillLines.map((line, place) => {
    const [icon, name, english] = masters[place];
    return engraving(
      gains.length + place,
      icon,
      Red,
      say(`技能铭文·${name}`, `Engraved Skill: ${english}`),
      say('可在神器上刻印一个技能', 'Engraves a skill on an artifact'),
      line,
    );
  }),
];

// --- where they come from ---

const magical = (number: number, num = 1): Triple => [
  EntityType.EEntityTypeMagical,
  magicalCode(number),
  num,
];
/** An index that moves on every `step` stages. */
const inTurn = (stage: number, step: number, count: number) => Math.floor(stage / step) % count;

/** Content of the adventure's cups: the first stage, the number of stages from one to the next, and the things. */
export const artifactPrizes: readonly (readonly [number, number, (stage: number) => readonly Triple[]])[] = [
  [80, 10, (stage) => [magical(1 + inTurn(stage, 10, artifacts.length))]],
  [80, 5, () => [magical(Material.Dust, 4), magical(Material.Essence, 2)]],
  // Purple artifacts for the reform once it opens, in case the player has used up the earlier ones.
  [265, 5, (stage) => (stage % 10 ? [magical(1)] : [])],
  [90, 10, () => [magical(Material.StarStone, 2)]],
  [
    100,
    10,
    (stage) => [
      [EntityType.EEntityTypeItem, FIRST_ENGRAVING + inTurn(stage, 10, engravings.length), 1] as const,
    ],
  ],
];

export default [
  waysOf(engravings, Way.Adventure),
  rows(MagicalLO, [
    ...artifacts.map(({ code, icon, color, name, quality }, place) => ({
      code,
      name,
      desc: tales[place],
      icon,
      color,
      type: MagicalType.Normal,
      initEntryNum: [
        color < Orange ? PLAIN_POOL : FINE_POOL,
        quality.lines.map((num) => [num] as const),
      ] as const,
      decomposeExp: quality.exp,
      starPoint: color - Blue + 1,
    })),
    ...materials.map((row) => ({ ...blank(MagicalLO), ...row })),
  ]),
  rows(MagicalPoolLO, pools),
  rows(
    MagicalPositionAttrLO,
    places.flatMap((attr, place) =>
      stars.map((level) => ({
        code: place + 1,
        level,
        entityCost: STAR_COSTS[level],
        attr: [[AttrForm.Share + attr, PLACE_GAIN * level]] as const,
      })),
    ),
  ),
  rows(MagicalUpgradeLO, levels),
  rows(MagicalUpstarLO, lines),
  rows(MagicalArtifactUpgradeLO, reformLevels),
  rows(MagicalSectionLO, reformSections),
  rows(MagicalReformStarLO, reformStars),
  rows(ItemLO, engravings),
  rows(ItemTypeLO, [{ type: ItemType.EPropTypeMagicalEngrave, desc: say('神器铭文', 'Engraving') }]),
  rows(ModuleHelpLO, [
    {
      id: Feature.Magical,
      content: [
        [say('神器规则', 'Artifacts'), 1],
        [
          say(
            '每位英雄可以佩戴一件神器。投入其它神器和星尘可以升级，红色品质的神器还可以升星和刻印。',
            'Each hero can wear one artifact. Stardust and other artifacts raise its level. Red artifacts can also gain stars and engravings.',
          ),
        ],
      ] as const,
    },
  ]),
];
