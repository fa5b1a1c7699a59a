/** Toys: each hero has one at most, and the toy maker makes new ones. */

import type { Triple } from '#config/column/columns';
import { HeroArtifactLO, ToyMakerEntryLO, ToyMakerGradeLO, ToyMakerPoolLO } from '#config/table/gear';
import { ModuleHelpLO } from '#config/table/guide';
import { Attr, AttrForm } from '#proxy/proto/BattleProto';
import { ColorType, EntityType, Feature } from '#proxy/proto/CommonProto';
import { codeOf } from '#rules/growth/entityCodes';
import { blank, rows } from '../format/TableContent';
import { diamonds, Item, item } from './codes';
import { range } from './curves';
import { roster } from './roster';
import { say, translations } from './say';

/** Maximum stars of a toy. Each number of stars has a row of its own. */
const MAX_STARS = 5;
const {
  EColorTypeBlue: Blue,
  EColorTypePurple: Purple,
  EColorTypeOrange: Orange,
  EColorTypeRed: Red,
} = ColorType;

interface Toy {
  readonly icon: string;
  readonly name: string;
  readonly desc: string;
  readonly color: ColorType;
  readonly attr: Attr;
  readonly worth: number;
  /** The hero who gains an additional attribute from it. */
  readonly fan?: { readonly model: string; readonly attr: Attr; readonly worth: number };
}

/** What each star gives is a share, in ten-thousandths: a toy keeps its worth while its hero grows. */
const toys: readonly Toy[] = [
  {
    icon: 'teddy_bear',
    color: Blue,
    attr: Attr.Life,
    worth: 400,
    name: say('泰迪熊', 'Teddy Bear'),
    desc: say('抱着它，谁也不怕。', 'Hug it, and nothing scares you.'),
  },
  {
    icon: 'kite',
    color: Blue,
    attr: Attr.Speed,
    worth: 200,
    name: say('风筝', 'Kite'),
    desc: say('跟着风，飞得更高。', 'With the wind it flies higher.'),
  },
  {
    icon: 'yo_yo',
    color: Purple,
    attr: Attr.Atk,
    worth: 200,
    name: say('溜溜球', 'Yo-yo'),
    desc: say('甩出去的，总会回来。', 'What flies off comes back.'),
  },
  {
    icon: 'slot_machine',
    color: Purple,
    attr: Attr.Crit,
    worth: 200,
    name: say('老虎机', 'Lucky Machine'),
    desc: say('今天手气不错！', 'A lucky day!'),
  },
  {
    icon: 'video_game',
    color: Orange,
    attr: Attr.Atk,
    worth: 300,
    name: say('游戏手柄', 'Gamepad'),
    desc: say('再来一局。', 'One more round.'),
    fan: { model: 'monkey-face', attr: Attr.Atk, worth: 200 },
  },
  {
    icon: 'nesting_dolls',
    color: Orange,
    attr: Attr.Defence,
    worth: 500,
    name: say('套娃', 'Nesting Dolls'),
    desc: say('里面还有一个。', 'There is another one inside.'),
    fan: { model: 'bear', attr: Attr.Life, worth: 300 },
  },
];

const toyCode = (kind: number, grade: number) =>
  codeOf(EntityType.EEntityTypeHeroArtifact, (kind + 1) * 100 + grade);
const toy = (kind: number, num = 1): Triple => [EntityType.EEntityTypeHeroArtifact, toyCode(kind, 1), num];

const toyRows = toys.flatMap(({ icon, name, desc, color, attr, worth, fan }, kind) =>
  range(1, MAX_STARS).map((grade) => ({
    ...blank(HeroArtifactLO),
    code: toyCode(kind, grade),
    name,
    subType: kind + 1,
    sectionLevel: grade,
    sectionMax: MAX_STARS,
    icon,
    iconBig: icon,
    desc,
    color: Math.min(Red, color + (grade > 3 ? 1 : 0)),
    baseAttr: [[AttrForm.Share + attr, worth * grade]] as const,
    exType: roster.find(({ model }) => model === fan?.model)?.kind ?? 0,
    exAttr: fan ? [[AttrForm.Share + fan.attr, fan.worth * grade] as const] : [],
    starPoint: grade,
    nextCode: grade < MAX_STARS ? toyCode(kind, grade + 1) : 0,
    // Further toys of its kind with one star, as the toy maker gives them.
    costs: grade < MAX_STARS ? [toy(kind, grade)] : [],
  })),
);

// --- the toy maker ---

/** The chance of each toy, in percent. */
const weights = [24, 24, 18, 18, 8, 8];

const chances = (read: (name: string) => string | undefined, comma: string) =>
  toys.map(({ name }, kind) => `${read(name)} ${weights[kind]}%`).join(comma);

/** Prizes for the total number of toys made. They include the best toys, which seldom come by chance. */
const prizes: readonly (readonly [made: number, Triple])[] = [
  [10, toy(4)],
  [30, toy(5)],
  [60, toy(4, 2)],
  [100, toy(5, 2)],
  [150, diamonds(1000)],
];

/** Content of the adventure's cups: the first stage, the number of stages from one to the next, and the things. */
export const toyPrizes: readonly (readonly [number, number, (stage: number) => readonly Triple[]])[] = [
  [45, 5, (stage) => [item(Item.ToyTicket, stage % 15 ? 1 : 2)]],
];

export default [
  rows(HeroArtifactLO, toyRows),
  rows(
    ToyMakerEntryLO,
    [1, 10].map((times, place) => ({ code: place + 1, times, costs: [item(Item.ToyTicket, times)] })),
  ),
  rows(
    ToyMakerPoolLO,
    weights.map((weight, kind) => ({ code: toyCode(kind, 1), weight })),
  ),
  rows(
    ToyMakerGradeLO,
    prizes.map(([grade, prize]) => ({ grade, rewards: [prize] })),
  ),
  rows(ModuleHelpLO, [
    {
      id: Feature.ToyMaker,
      content: [
        [say('玩具规则', 'Toys'), 1],
        [
          say(
            '每位英雄可以带一件玩具。多余的同名玩具可以用来升星。',
            'Each hero can carry one toy. Spare toys of the same kind give it stars.',
          ),
        ],
        [
          say(
            `出现概率：${chances((name) => name, '、')}`,
            `Chances: ${chances((name) => translations.get(name), ', ')}`,
          ),
        ],
      ] as const,
    },
  ]),
];
