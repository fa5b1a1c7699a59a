import type { WrittenRow } from '#config/column/Column';
import type { Triple } from '#config/column/columns';
import { GashaponEntryLO, ItemLO, ItemTypeLO, MainWayLO, PropertyColorLO, WayLO } from '#config/table/items';
import {
  EColorType_Common_Enum as Color,
  EEntityType_Common_Enum as Entity,
  MODULE_Common_Enum as Feature,
} from '#proxy/proto/CommonProto';
import { EExpType_Exp_Enum as Experience } from '#proxy/proto/ExpProto';
import { EPropertyType_Property_Enum as Currency } from '#proxy/proto/PropertyProto';
import { EPropType_Prop_Enum as Kind, EItemUseType_Prop_Enum as Use } from '#proxy/proto/PropProto';
import { blank, rows } from '../format/TableContent';
import { chipCode, diamonds, gold, heroCode, Item, item } from './codes';
import { roster } from './roster';
import { say } from './say';
import { goodsOf } from './shops';

type Row = WrittenRow<typeof ItemLO.columns>;

function make(
  id: number,
  icon: string,
  color: Color,
  name: string,
  desc: string,
  more: Partial<Row> = {},
): Row {
  return {
    ...blank(ItemLO),
    id,
    icon,
    color,
    name,
    desc,
    showInPropWarehouse: 1,
    indexInPropWarehouse: id % 10000,
    goodsId: goodsOf.get(id) ?? 0,
    ...more,
  };
}

const {
  EColorTypeGreen: Green,
  EColorTypeBlue: Blue,
  EColorTypePurple: Purple,
  EColorTypeOrange: Orange,
} = Color;

const materials = [
  make(
    Item.Honey,
    'honey_pot',
    Green,
    say('蜂蜜', 'Honey'),
    say('英雄最爱的甜食，用于提升等级', 'Every hero loves it. Raises levels'),
    { showType: '1' },
  ),
  make(
    Item.Horn,
    'postal_horn',
    Blue,
    say('进阶号角', 'Rally Horn'),
    say('吹响它，英雄便能突破自我', 'Heroes outgrow themselves at its call'),
  ),
  make(Item.Iron, 'nut_and_bolt', Green, say('铁锭', 'Iron'), say('打造装备的材料', 'For making gear')),
  make(Item.Leather, 'scroll', Green, say('皮革', 'Leather'), say('打造装备的材料', 'For making gear')),
  make(Item.Rivet, 'gear', Blue, say('精钢铆钉', 'Steel Rivet'), say('进阶装备的材料', 'For refining gear')),
  make(
    Item.Thread,
    'thread',
    Blue,
    say('金丝线', 'Golden Thread'),
    say('进阶装备的材料', 'For refining gear'),
  ),
  make(
    Item.GearStone,
    'gem_stone',
    Blue,
    say('强化石', 'Gear Stone'),
    say('用于强化装备', 'Strengthens gear'),
  ),
  make(
    Item.SummonerFeather,
    'feather',
    Blue,
    say('灵羽', 'Spirit Feather'),
    say('召唤师升级所需', 'Raises the summoner'),
  ),
  make(
    Item.TransformDust,
    'sparkles',
    Purple,
    say('幻化之尘', 'Changing Dust'),
    say('英雄幻化所需', 'For the transformation of heroes'),
  ),
  make(
    Item.GreenCrystal,
    'crystal_blue',
    Blue,
    say('水晶', 'Crystals'),
    say('击碎水晶塔所得，可开启宝藏', 'From crystal towers. Opens treasures'),
    { showType: '1' },
  ),
  make(
    Item.WishStar,
    'glowing_star',
    Purple,
    say('许愿星', 'Wishing Star'),
    say('玩具屋的许愿道具', 'For wishes at the toy maker'),
  ),
  make(Item.Voucher, 'label', Orange, say('代金券', 'Voucher'), say('可抵扣商品价格', 'Pays for goods')),
  make(
    Item.GoldVoucher,
    'admission_tickets',
    Orange,
    say('金色代金券', 'Golden Voucher'),
    say('可抵扣商品价格', 'Pays for goods'),
  ),
  make(
    Item.RenameCard,
    'fountain_pen',
    Purple,
    say('改名卡', 'Rename Card'),
    say('可以更改一次名字', 'Changes your name once'),
  ),
  make(Item.BaitWorm, 'worm', Green, say('蚯蚓鱼饵', 'Worm'), say('普通鱼饵', 'Plain bait')),
  make(Item.BaitShrimp, 'shrimp', Blue, say('鲜虾鱼饵', 'Shrimp'), say('大鱼爱吃的鱼饵', 'Big fish like it')),
];

const tickets = [
  [
    Item.SummonTicket,
    say('召唤券', 'Summoning Ticket'),
    say('用于招募伙伴', 'Calls new friends'),
    Feature.HeroGaCha,
  ],
  [
    Item.ArenaTicket,
    say('竞技券', 'Arena Ticket'),
    say('挑战竞技场一次', 'One fight in the arena'),
    Feature.Arena,
  ],
  [
    Item.QuickBattleTicket,
    say('快速战斗券', 'Quick Battle Ticket'),
    say('立即获得冒险收益', 'Earnings of the adventure at once'),
    Feature.RiskQuickBattle,
  ],
  [
    Item.ChampionTicket,
    say('试炼券', 'Trial Ticket'),
    say('挑战爬塔一次', 'One try in the tower'),
    Feature.Champion,
  ],
  [
    Item.FortressTicket,
    say('要塞券', 'Fortress Ticket'),
    say('挑战每日要塞一次', "One try in the day's fortress"),
    Feature.DailyFortress,
  ],
  [Item.ToyTicket, say('玩具券', 'Toy Ticket'), say('制作一次玩具', 'Makes one toy'), Feature.ToyMaker],
  [
    Item.ServerArenaTicket,
    say('跨服竞技券', 'Grand Arena Ticket'),
    say('挑战跨服竞技场一次', 'One fight in the grand arena'),
    Feature.Arena,
  ],
  [
    Item.GuildTicket,
    say('公会副本券', 'Guild Ticket'),
    say('挑战公会副本一次', "One try in the guild's dungeon"),
    Feature.GuildTranscript,
  ],
  [
    Item.FriendPower,
    say('捕获体力', 'Catching Power'),
    say('捕获伙伴所需', 'For catching pets'),
    Feature.FriendPower,
  ],
  [Item.FishingPower, say('钓鱼体力', 'Fishing Power'), say('抛竿所需', 'For each cast'), Feature.Fishing],
] as const;

const torch = make(
  Item.Torch,
  'fire',
  Blue,
  say('火把', 'Torch'),
  say('点燃后自动攻击，并提升战斗速度', 'Attacks by itself and speeds up the battle'),
  {
    type: Kind.EPropTypeHangUpSystemTurret,
    useType: Use.Jump,
    jumpCode: String(Feature.HangUpSystemTurret),
  },
);

// --- boxes ---

const boxUse = { useType: Use.Direct, maxUseOnce: 99 };
const boxes = [
  make(
    30000501,
    'wrapped_gift',
    Green,
    say('新手礼包', "Beginner's Gift"),
    say('打开可获得新手物资', 'Holds all that a beginner needs'),
    {
      ...boxUse,
      type: Kind.EPropTypeFixedBox,
      effect: [gold(20000), item(Item.Honey, 200), item(Item.SummonTicket, 5)],
    },
  ),
  make(
    30000502,
    'chest',
    Blue,
    say('探险宝箱', "Explorer's Chest"),
    say('随机获得一种物资', 'Holds one of several things'),
    {
      ...boxUse,
      type: Kind.EPropTypeRandomBox,
      effect: [gold(8000), item(Item.Honey, 60), item(Item.Horn, 8), item(Item.GearStone, 15), diamonds(30)],
    },
  ),
  make(
    30000503,
    'briefcase',
    Purple,
    say('自选材料箱', 'Choice of Materials'),
    say('选择一种材料获得', 'Take one of the materials'),
    {
      ...boxUse,
      type: Kind.EPropTypeSelectBox,
      effect: [
        item(Item.Horn, 20),
        item(Item.GearStone, 40),
        item(Item.SummonerFeather, 20),
        item(Item.GreenCrystal, 20),
      ],
    },
  ),
];

// --- hero chips ---

const CHIPS_PER_HERO = 30;
/** One of a colour stands for the chips of any hero of it. */
const universalChips = [Green, Blue, Purple, Orange, Color.EColorTypeRed].map((color) =>
  make(
    30000600 + color,
    'puzzle_piece',
    color,
    say(`${colorName(color)[0]}万能碎片`, `Any ${colorName(color)[1]} Hero's Shard`),
    say('可代替同品质英雄的碎片', 'Stands for a shard of any hero of its quality'),
  ),
);

function colorName(color: Color): readonly [string, string] {
  const names: Partial<Record<Color, readonly [string, string]>> = {
    [Green]: ['绿色', 'Green'],
    [Blue]: ['蓝色', 'Blue'],
    [Purple]: ['紫色', 'Purple'],
    [Orange]: ['橙色', 'Orange'],
    [Color.EColorTypeRed]: ['红色', 'Red'],
  };
  return names[color] ?? ['白色', 'White'];
}

const chips = roster.map((hero) =>
  make(
    chipCode(hero.kind),
    hero.model.replaceAll('-', '_'),
    hero.color,
    say(`${hero.name}碎片`, `${hero.english} Shard`),
    say(
      `集齐${CHIPS_PER_HERO}个可召唤英雄，也可用于升星`,
      `${CHIPS_PER_HERO} call the hero. Also for more stars`,
    ),
    {
      type: Kind.EPropTypeChip,
      useType: Use.Compound,
      maxUseOnce: 99,
      effect: {
        compoundNum: CHIPS_PER_HERO,
        pool: [[Entity.EEntityTypeHero, heroCode(hero.kind, 1), 1]],
      },
    },
  ),
);

// --- looks of the player ---

const avatars = ['fox', 'panda', 'rabbit_face', 'owl'].map((icon, place) =>
  make(
    30000701 + place,
    icon,
    Blue,
    say(
      `头像·${['狐狸', '熊猫', '兔子', '猫头鹰'][place]}`,
      `Portrait: ${['Fox', 'Panda', 'Rabbit', 'Owl'][place]}`,
    ),
    say('使用后可更换头像', 'A portrait for your profile'),
    {
      type: Kind.EPropTypeAvatar,
    },
  ),
);
const frames = ['rosette', 'crown', 'cherry_blossom'].map((icon, place) =>
  make(
    30000721 + place,
    icon,
    Purple,
    say(`头像框·${['勋章', '王冠', '樱花'][place]}`, `Frame: ${['Rosette', 'Crown', 'Blossom'][place]}`),
    say('使用后可更换头像框', 'A frame for your portrait'),
    {
      type: Kind.EPropTypeFrame,
    },
  ),
);

const ticketRows = tickets.map(([id, name, desc, moduleId]) =>
  make(id, 'ticket', Blue, name, desc, { type: Kind.EPropTypeGemeral, moduleId }),
);

// --- currencies and experience ---

const money: readonly (readonly [Currency, string, Color, string, string])[] = [
  [
    Currency.EPropertyTypeDiamond,
    'gem_stone',
    Purple,
    say('钻石', 'Diamonds'),
    say('珍贵的通用货币', 'Precious, and taken everywhere'),
  ],
  [
    Currency.EPropertyTypeGold,
    'coin',
    Blue,
    say('金币', 'Gold'),
    say('最常用的货币', 'For nearly everything'),
  ],
  [
    Currency.EPropertyTypeArena,
    '1st_place_medal',
    Blue,
    say('竞技币', 'Arena Coins'),
    say('竞技场商店的货币', 'For the shop of the arena'),
  ],
  [
    Currency.EPropertyTypeDevote,
    'beating_heart',
    Blue,
    say('公会贡献', 'Guild Merit'),
    say('公会商店的货币', 'For the shop of the guild'),
  ],
  [
    Currency.EPropertyTypeBossHonor,
    'military_medal',
    Purple,
    say('荣誉', 'Honour'),
    say('挑战首领所得', 'From fights with bosses'),
  ],
  [
    Currency.EPropertyTypeFriendIntimacy,
    'sparkling_heart',
    Blue,
    say('友情点', 'Friendship'),
    say('来自好友的心意', 'Friends send it'),
  ],
  [
    Currency.EPropertyTypeSoul,
    'dizzy',
    Purple,
    say('英魂', 'Hero Spirit'),
    say('遣散英雄所得', 'From heroes who went their own way'),
  ],
  [
    Currency.EPropertyTypeCrystalTower,
    'crystal_ball',
    Blue,
    say('水晶币', 'Crystal Coins'),
    say('开启水晶所得', 'From opened crystals'),
  ],
  [Currency.EPropertyTypeFishGold, 'fish', Blue, say('鱼币', 'Fish Coins'), say('卖鱼所得', 'For sold fish')],
];
const experiences: readonly (readonly [Experience, string, string])[] = [
  [Experience.EExpTypePlayer, say('经验', 'Experience'), say('提升玩家等级', 'Raises your level')],
  [Experience.EExpTypeVip, say('贵族经验', 'VIP Experience'), say('提升贵族等级', 'Raises your VIP level')],
  [
    Experience.EExpTypeGuild,
    say('公会经验', 'Guild Experience'),
    say('提升公会等级', "Raises your guild's level"),
  ],
  [
    Experience.EExpTypeSecondAchievement,
    say('成就点', 'Achievement Points'),
    say('提升成就等级', 'Raise your achievement level'),
  ],
  [Experience.EExpTypeDailyTask, say('日活跃', 'Daily Points'), say('开启每日宝箱', "Open the day's chests")],
  [
    Experience.EExpTypeWeekTask,
    say('周活跃', 'Weekly Points'),
    say('开启每周宝箱', "Open the week's chests"),
  ],
  [
    Experience.EExpTypeFishing,
    say('钓鱼经验', 'Fishing Experience'),
    say('提升钓鱼等级', 'Raises your fishing level'),
  ],
];

const currencies = [
  ...money.map(([code, icon, color, name, desc]) => ({
    ...blank(PropertyColorLO),
    type: Entity.EEntityTypeMoney,
    code,
    color,
    icon,
    name,
    shortDesc: name,
    desc,
    showType: code === Currency.EPropertyTypeGold ? '1' : '',
  })),
  ...experiences.map(([code, name, desc]) => ({
    ...blank(PropertyColorLO),
    type: Entity.EEntityTypeExp,
    code,
    color: Green,
    icon: 'exp',
    name,
    shortDesc: name,
    desc,
    showType: '1',
  })),
];

// --- ways to things ---

const ways = [
  { id: 1, desc: say('冒险', 'Adventure'), moduleId: Feature.Risk },
  { id: 2, desc: say('招募', 'Recruiting'), moduleId: Feature.HeroGaCha },
  { id: 3, desc: say('商店', 'Shop'), moduleId: Feature.Shop },
  { id: 4, desc: say('每日任务', 'Daily Tasks'), moduleId: Feature.Task },
  { id: 5, desc: say('水晶塔', 'Crystal Tower'), moduleId: Feature.CrystalTower },
  { id: 6, desc: say('每日要塞', "The Day's Fortress"), moduleId: Feature.DailyFortress },
  { id: 7, desc: say('点金手', 'Golden Touch'), moduleId: Feature.TouchGoldHand },
];

const waysTo: readonly (readonly [Triple, readonly number[]])[] = [
  [gold(1), [1, 7]],
  [diamonds(1), [4]],
  [item(Item.Honey, 1), [1, 3]],
  [item(Item.Horn, 1), [1, 6]],
  [item(Item.GearStone, 1), [1, 5]],
  [item(Item.Torch, 1), [1, 4]],
  [item(Item.SummonTicket, 1), [3, 4]],
  [item(Item.GreenCrystal, 1), [1, 5]],
  ...roster.map((hero) => [item(chipCode(hero.kind), 1), [1, 2]] as const),
];

const kinds: readonly (readonly [Kind, string])[] = [
  [Kind.EPropTypeGemeral, say('道具', 'Item')],
  [Kind.EPropTypeRandomBox, say('随机宝箱', 'Surprise Chest')],
  [Kind.EPropTypeSelectBox, say('自选宝箱', 'Chest of Choice')],
  [Kind.EPropTypeFixedBox, say('礼包', 'Gift')],
  [Kind.EPropTypeChip, say('英雄碎片', 'Hero Shard')],
  [Kind.EPropTypeAvatar, say('头像', 'Portrait')],
  [Kind.EPropTypeFrame, say('头像框', 'Frame')],
  [Kind.EPropTypeHangUpSystemTurret, say('火把', 'Torch')],
];

export const items = [
  rows(ItemLO, [
    ...materials,
    ...ticketRows,
    torch,
    ...boxes,
    ...universalChips,
    ...chips,
    ...avatars,
    ...frames,
  ]),
  rows(
    ItemTypeLO,
    kinds.map(([type, desc]) => ({ type, desc })),
  ),
  rows(PropertyColorLO, currencies),
  rows(WayLO, ways),
  rows(
    MainWayLO,
    waysTo.map(([[entityType, code], ways]) => ({ entityType, code, ways })),
  ),
  rows(
    GashaponEntryLO,
    [1, 10].map((times, place) => ({
      code: place + 1,
      type: 1,
      times,
      itemCosts: [item(Item.SummonTicket, times)],
    })),
  ),
];
