import type { Pair, Triple } from '#config/column/columns';
import {
  FishColorLO,
  FishEquipLO,
  FishEquipUpgradeLO,
  FishHandbookLO,
  FishHandbookRewardLO,
  FishingAttrDescLO,
  FishingAttrPoolLO,
  FishingBoxUpgradeLO,
  FishingExpLO,
  FishingGroundLO,
  FishLO,
  FishTypeLO,
} from '#config/table/fishing';
import { ModuleHelpLO } from '#config/table/guide';
import { TaskLO } from '#config/table/tasks';
import { COLOR_CONFIG } from '#core/constant/display';
import { FISH_TYPE_NAME } from '#core/constant/texts';
import { Attr, AttrForm } from '#proxy/proto/BattleProto';
import { ColorType, Feature } from '#proxy/proto/CommonProto';
import { FishingGear, FishType, GearAttr } from '#proxy/proto/FishingProto';
import { TaskDeed, TaskType } from '#proxy/proto/TaskProto';
import { refined } from '#rules/fishing/refining';
import { leadsTo, linked } from '../format/links';
import { blank, rows } from '../format/TableContent';
import { diamonds, fishCoins, Item, item } from './codes';
import { fishing } from './constants';
import { range } from './curves';
import { islands, type Kind, oddments, treasures } from './fish';
import { priceRows } from './priceRows';
import { say } from './say';

// --- fish ---

const { Small, Middle, Big, Biological: Creature, Rubbish } = FishType;
const {
  EColorTypeWhite: White,
  EColorTypeGreen: Green,
  EColorTypeBlue: Blue,
  EColorTypePurple: Purple,
  EColorTypeOrange: Orange,
  EColorTypeRed: Red,
  EColorTypeLegend: Legend,
} = ColorType;

/** Size, colour and price of the kinds of an island, in their order. Those without a price move into the tank. */
const places: readonly (readonly [FishType, ColorType, price?: number])[] = [
  [Small, White, 3],
  [Small, Green, 4],
  [Middle, Green, 4],
  [Middle, Blue, 7],
  [Creature, Blue, 7],
  [Big, Purple, 20],
  [Middle, Orange],
  [Creature, Orange],
  [Big, Red],
];
/** Places of the first orange fish, which is small on every second island, and of the king. */
const ORANGE_FISH = 6;
const KING = 8;
/** The first island whose king is of legendary quality. */
const FIRST_LEGEND = 6;

/** Shortest and longest fish of each size, in hundredths of a centimetre. */
const lengths: Readonly<Partial<Record<FishType, readonly [number, number]>>> = {
  [Small]: [500, 3000],
  [Middle]: [3000, 8000],
  [Big]: [8000, 24000],
  [Creature]: [1000, 11000],
};
/** Fishing experience for a fish of each colour. */
const experienceFor: Readonly<Partial<Record<ColorType, number>>> = {
  [White]: 2,
  [Green]: 3,
  [Blue]: 4,
  [Purple]: 8,
  [Orange]: 20,
  [Red]: 50,
  [Legend]: 80,
};

const fishCode = (island: number, place: number) => 160_000_001 + 100 * island + place;
/** Rubbish and treasures are found at all islands. Their codes are those of two further islands. */
const [RUBBISH_ISLAND, TREASURE_ISLAND] = [8, 9];

const sizeName = (size: FishType) => FISH_TYPE_NAME[size] ?? say('杂物', 'Odds and Ends');

const fishRow = ({ icon, name, words }: Kind, code: number, type: FishType, color: ColorType) => ({
  ...blank(FishLO),
  code,
  name,
  type,
  color,
  icon,
  model: `yu_${icon}`,
  xoffset: 1,
  typeName: sizeName(type),
  desc1: words,
  desc2: words,
});

const fish = islands.flatMap(({ kinds }, i) =>
  kinds.map((kind, place) => {
    const island = i + 1;
    const [size, color, price] = places[place];
    const type = place === ORANGE_FISH && island % 2 === 0 ? Small : size;
    const quality = place === KING && island >= FIRST_LEGEND ? Legend : color;
    return {
      ...fishRow(kind, fishCode(island, place), type, quality),
      sizeRage: lengths[type] ?? [],
      basePrice: price ? [fishCoins(Math.round((price * (3 + island)) / 4))] : [],
      fishExp: [experienceFor[quality]],
    };
  }),
);
const floating = (list: readonly Kind[], island: number, color: ColorType, price: number) =>
  list.map((kind, i) => ({
    ...fishRow(kind, fishCode(island, i), Rubbish, color),
    basePrice: [fishCoins(price)],
    fishExp: [1],
  }));

// --- the handbook ---

/** Entries of the handbook for each island: three kinds by their places, and the bonus for catching them all. */
const entries: readonly (readonly [places: readonly number[], reward: Pair])[] = [
  [
    [0, 1, 4],
    [AttrForm.Share + Attr.Life, 10],
  ],
  [
    [2, 3, 5],
    [AttrForm.Share + Attr.Defence, 15],
  ],
  [
    [6, 7, 8],
    [AttrForm.Share + Attr.Atk, 25],
  ],
];
const entryNames = [
  [
    say('初学者的桶', "A Beginner's Bucket"),
    say('荷叶下面', 'Under the Lilies'),
    say('塘里的名流', 'Pond Society'),
  ],
  [
    say('落叶之间', 'Among the Leaves'),
    say('秋天的餐桌', 'An Autumn Table'),
    say('湖边传说', 'Tales of the Lake'),
  ],
  [
    say('沙滩上的客人', 'Guests on the Beach'),
    say('退潮以后', 'After the Tide'),
    say('海湾三大怪', 'Oddities of the Bay'),
  ],
  [
    say('礁石邻居', 'Reef Neighbours'),
    say('珊瑚派对', 'The Coral Party'),
    say('深处的宝贝', 'Treasures of the Deep'),
  ],
  [
    say('不怕冷的', 'Those Who Never Freeze'),
    say('冰下来客', 'From Under the Ice'),
    say('极地名人', 'Polar Celebrities'),
  ],
  [
    say('会发光的', 'Those Who Glow'),
    say('月亮的朋友', 'Friends of the Moon'),
    say('天上掉下来的', 'Fallen from the Sky'),
  ],
  [
    say('轻飘飘的', 'Light as Air'),
    say('早起的云', 'Early Clouds'),
    say('谁也不信的', 'Nobody Will Believe You'),
  ],
];

// --- tackle ---

const TACKLE_LEVELS = 20;
const grades: readonly (readonly [ColorType, name: string, english: string])[] = [
  [Green, '普通', 'Common'],
  [Blue, '精良', 'Fine'],
  [Purple, '稀有', 'Rare'],
  [Orange, '传世', 'Heirloom'],
];
const LEVELS_PER_GRADE = TACKLE_LEVELS / grades.length;

/** Tackle, with the attributes that each level adds and the records in centimetres that lead into the next grades. */
const tackle = [
  {
    code: FishingGear.Rod,
    name: say('柳木鱼竿', 'Willow Rod'),
    icon: 'fishing_pole',
    gives: [
      [GearAttr.Lucky, 2],
      [GearAttr.Strength, 1],
    ],
    size: Big,
    english: 'big fish',
    records: [192, 208, 221],
  },
  {
    code: FishingGear.Hook,
    name: say('银鱼钩', 'Silver Hook'),
    icon: 'hook',
    gives: [
      [GearAttr.Focus, 3],
      [GearAttr.Lucky, 1],
    ],
    size: Middle,
    english: 'medium fish',
    records: [65, 70, 74],
  },
  {
    code: FishingGear.Line,
    name: say('蚕丝鱼线', 'Silk Line'),
    icon: 'thread',
    gives: [
      [GearAttr.Strength, 3],
      [GearAttr.Focus, 1],
    ],
    size: Creature,
    english: 'creature',
    records: [80, 90, 98],
  },
  {
    code: FishingGear.Float,
    name: say('红白浮漂', 'Red and White Float'),
    icon: 'thing/float',
    gives: [
      [GearAttr.Speed, 2],
      [GearAttr.Focus, 1],
    ],
    size: Small,
    english: 'small fish',
    records: [22.5, 25, 27],
  },
] as const;

const recordTask = (code: number, grade: number) => 41_000 + 10 * code + grade;
/** The last level of a grade, after which a piece needs a record to grow. */
const lastLevel = (grade: number) => grade * LEVELS_PER_GRADE;

const steps = tackle.flatMap(({ code, gives, records }) =>
  range(1, TACKLE_LEVELS).map((level) => {
    const grade = Math.ceil(level / LEVELS_PER_GRADE);
    const [color, name, english] = grades[grade - 1];
    const within = level - lastLevel(grade - 1);
    const next = grade <= records.length ? recordTask(code, grade) : 0;
    const waits = next > 0 && level === lastLevel(grade);
    return {
      code,
      level,
      color,
      name: say(`${name} ${within}级`, `${english} ${within}`),
      attr: gives.map(([type, value]): Pair => [type, value * level]),
      unlockTask: waits ? next : 0,
      nextUnlockTask: next,
      costs: waits || level === TACKLE_LEVELS ? [] : [item(Item.GearStone, level)],
    };
  }),
);

// --- the angler ---

const ANGLER_LEVELS = 50;
/** Levels from one breakthrough to the next. */
const LEVELS_PER_BREAKTHROUGH = 5;
const breakthroughs = range(1, 6).map((step) => LEVELS_PER_BREAKTHROUGH * step);
const anglerTasks = (level: number) => [42_000 + 10 * level, 42_001 + 10 * level] as const;

// --- tasks and orders ---

const task = (code: number, type: TaskType, subType: TaskDeed, target: number[], desc: string) => ({
  ...blank(TaskLO),
  code,
  type,
  subType,
  target,
  name: desc,
  desc,
  jumpModule: Feature.Fishing,
});

const records = tackle.flatMap(({ code, size, english, records: wanted }) =>
  wanted.map((length, i) =>
    task(
      recordTask(code, i + 1),
      TaskType.FishingGearBreakthrough,
      TaskDeed.FishingTypeRecord,
      [1, size, 100 * length],
      say(`钓到一条${length}厘米以上的${sizeName(size)}`, `Catch a ${english} of ${length} cm or more`),
    ),
  ),
);

const anglerSteps = breakthroughs.flatMap((level) => {
  const [fishes, coins] = anglerTasks(level);
  const kind = TaskType.FisherBreakthrough;
  return [
    task(fishes, kind, TaskDeed.SucceedFish, [60], say('成功钓到60条鱼', 'Catch 60 fish')),
    task(coins, kind, TaskDeed.SellGiveFishGold, [500], say('卖鱼获得500鱼币', 'Sell fish for 500 coins')),
  ];
});

/** Rewards for orders with one to four stars. */
const orderRewards: readonly (readonly Triple[])[] = [
  [item(Item.GearStone, 1), fishCoins(30)],
  [item(Item.GearStone, 2), fishCoins(60)],
  [item(Item.GearStone, 3), fishCoins(100), diamonds(5)],
  [item(Item.GearStone, 5), fishCoins(200), diamonds(10)],
];
/** Orders for a number of fish of one size. */
const orders: readonly (readonly [stars: number, count: number, FishType, desc: string])[] = [
  [1, 8, Small, say('厨房想要小型鱼', 'The kitchen wants small fish')],
  [1, 8, Small, say('猫咪们饿了：小型鱼', 'The cats want small fish')],
  [1, 8, Middle, say('厨房想要中型鱼', 'The kitchen wants medium fish')],
  [1, 8, Middle, say('村宴需要中型鱼', 'The feast needs medium fish')],
  [2, 3, Creature, say('渔夫比赛：水中生物', 'Contest: creatures')],
  [2, 3, Creature, say('图画课想画水中生物', 'The art class draws creatures')],
  [2, 6, Middle, say('渔夫比赛：中型鱼', 'Contest: medium fish')],
  [3, 2, Big, say('渔夫比赛：大型鱼', 'Contest: big fish')],
  [3, 2, Big, say('村长想和大型鱼合影', 'A photo with big fish')],
];
/** Places of the kinds that are ordered by name. */
const ORDERED_KINDS = [5, 6, 7];

const order = (code: number, stars: number, subType: TaskDeed, target: number[], desc: string) => ({
  ...task(code, TaskType.FishingDaily, subType, target, desc),
  level: stars,
  rewards: orderRewards[stars - 1],
});

const orderRows = [
  ...orders.map(([stars, count, size, desc], i) =>
    order(40_001 + i, stars, TaskDeed.FishingTypeOrder, [count, size], desc),
  ),
  ...islands.flatMap(({ kinds }, i) =>
    ORDERED_KINDS.map((place) => {
      const { name, english } = kinds[place];
      const code = fishCode(i + 1, place);
      const desc = say(`孩子们在找${name}`, `Children want: ${english}`);
      return order(40_100 + 10 * (i + 1) + place, 4, TaskDeed.FishingCodeOrder, [1, code], desc);
    }),
  ),
];

// --- the tank ---

const TANK_LEVELS = 10;
/** Levels at which the tank gets room for one more fish of each size but the big one. */
const ROOMIER_LEVELS = [4, 7, 10];

/** Maximum number of fish of each size. Each level adds a big one. */
function roomAt(level: number): Pair[] {
  const more = ROOMIER_LEVELS.filter((at) => at <= level).length;
  return [
    [Small, 8 + more],
    [Middle, 6 + more],
    [Big, 3 + level],
    [Creature, 6 + more],
  ];
}

const POWER_PRICE = 5;

const attributes: readonly (readonly [GearAttr, name: string, desc: string])[] = [
  [
    GearAttr.Lucky,
    say('幸运', 'Luck'),
    say('更容易遇到稀有和更好的鱼', 'Rare fish and better ones bite more often'),
  ],
  [GearAttr.Speed, say('速度', 'Speed'), say('鱼来得更快', 'Fish bite sooner')],
  [GearAttr.Focus, say('专注', 'Focus'), say('鱼更难逃跑', 'Fewer fish escape')],
  [GearAttr.Strength, say('力量', 'Strength'), say('鱼线更不容易断', 'The line breaks less often')],
  [GearAttr.Master, say('大师', 'Master'), say('获得更多钓鱼经验', 'More fishing experience')],
  [GearAttr.Efficient, say('高效', 'Thrift'), say('抛竿有机会不消耗体力', 'Some casts cost no stamina')],
];

leadsTo(Feature.Fishing);
linked(
  [FishHandbookLO, ['fishCfg'], FishLO],
  [FishHandbookLO, ['chapterId'], FishingGroundLO],
  [FishEquipUpgradeLO, ['unlockTask'], TaskLO],
);

export default [
  rows(FishLO, [
    ...fish,
    ...floating(oddments, RUBBISH_ISLAND, White, 1),
    ...floating(treasures, TREASURE_ISLAND, Orange, 150),
  ]),
  rows(
    FishTypeLO,
    [Small, Middle, Big, Creature, Rubbish].map((type) => ({
      type,
      name: sizeName(type),
      fixValue: 0,
    })),
  ),
  rows(
    FishColorLO,
    range(White, Legend).map((type) => ({ type, name: COLOR_CONFIG[type]?.qualityName ?? '' })),
  ),
  rows(
    FishingGroundLO,
    islands.map(({ scene, name, from }, i) => ({
      id: i + 1,
      name,
      icon: `thing/isle_${scene}`,
      bg: `scene/${scene}`,
      unlockLevel: from,
    })),
  ),
  rows(
    FishHandbookLO,
    islands.flatMap(({ name, scene }, i) =>
      entries.map(([wanted, reward], place) => ({
        code: 100 * (i + 1) + place + 1,
        name: entryNames[i][place],
        chapterId: i + 1,
        chapterName: name,
        chapterPic: `thing/isle_${scene}`,
        rewardAttr: [reward],
        fishCfg: wanted.map((kind) => fishCode(i + 1, kind)),
      })),
    ),
  ),
  rows(
    FishHandbookRewardLO,
    islands.map((_, i) => ({ id: i + 1, chapterId: i + 1, reward: [diamonds(30)] })),
  ),
  rows(
    FishEquipLO,
    tackle.map(({ code, name, icon }) => ({ code, name, type: code, icon })),
  ),
  rows(FishEquipUpgradeLO, steps),
  rows(
    FishingExpLO,
    range(1, ANGLER_LEVELS).map((level) => ({
      level,
      name: `Lv.${level}`,
      exp: level < ANGLER_LEVELS ? Math.round(60 + 8 * level + 0.9 * level ** 2) : 0,
      attr: [[GearAttr.Lucky, level]] as const,
      taskList: breakthroughs.includes(level) ? anglerTasks(level) : ('' as const),
      nextUnlockTask: '',
    })),
  ),
  rows(
    FishingBoxUpgradeLO,
    range(1, TANK_LEVELS).map((level) => ({
      level,
      fishCfg: roomAt(level),
      costs: level < TANK_LEVELS ? JSON.stringify([fishCoins(200 * level)]) : '',
    })),
  ),
  rows(
    FishingAttrDescLO,
    attributes.map(([type, name, desc]) => ({ type, name, shortDesc: name, desc })),
  ),
  rows(
    FishingAttrPoolLO,
    refined.map(({ code, color }) => ({ code, poolId: color })),
  ),
  rows(TaskLO, [...orderRows, ...records, ...anglerSteps]),
  // Each point of stamina costs the same, as the server doesn't count the purchases.
  priceRows(Feature.Fishing, Array(60).fill(POWER_PRICE)),
  rows(ModuleHelpLO, [
    {
      id: Feature.Fishing,
      content: [
        [say('抛竿', 'Casting'), 1],
        [
          say(
            `点一下水面就抛竿，每次消耗1点体力，体力每${fishing.RecoveryCD / 60}分钟恢复1点。鱼拉得越久，就越稀有。`,
            `Tap the water to cast. Each cast costs 1 stamina, and 1 comes back every ${fishing.RecoveryCD / 60} minutes. The longer a fish pulls, the rarer it is.`,
          ),
        ],
        [say('渔获', 'The Catch'), 1],
        [
          say(
            '普通的鱼卖鱼币，精英和更好的鱼会搬进鱼缸，让英雄变强。没有位置时，最弱的一条会留下谢礼回家。',
            'Common fish are sold for coins. Elite and better fish move into your tank and make your heroes stronger. When it is full, the weakest leaves you a gift and goes home.',
          ),
        ],
        [say('渔岛', 'Islands'), 1],
        [
          say(
            `渔夫每升${LEVELS_PER_BREAKTHROUGH}级突破一次，打开新的渔岛。每座岛有${KING + 1}种鱼，最后一种是那里的王。`,
            `Every ${LEVELS_PER_BREAKTHROUGH} angler levels bring a breakthrough and a new island. Each island has ${KING + 1} kinds of fish, and the last one is its king.`,
          ),
        ],
      ],
    },
  ]),
];
