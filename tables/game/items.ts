import { ItemLO, ItemTypeLO } from '#config/table/items';
import { ColorType, Feature } from '#proxy/proto/CommonProto';
import { ItemType, UseType } from '#proxy/proto/PropProto';
import { rows } from '../format/TableContent';
import { crystalScore, diamonds, growing, Item, item, share, shareCode } from './codes';
import { type ItemRow, makeItem } from './makeItem';
import { say } from './say';
import { chips, redShard, universalChips } from './shards';
import { treasures } from './treasures';

const {
  EColorTypeGreen: Green,
  EColorTypeBlue: Blue,
  EColorTypePurple: Purple,
  EColorTypeOrange: Orange,
  EColorTypeRed: Red,
} = ColorType;

type Plain = readonly [
  id: Item,
  icon: string,
  color: ColorType,
  name: string,
  desc: string,
  more?: Partial<ItemRow>,
];

const materials: readonly Plain[] = [
  [
    Item.Honey,
    'honey_pot',
    Green,
    say('蜂蜜', 'Honey'),
    say('英雄最爱的甜食，用于提升等级', 'Every hero loves it. Raises levels'),
    { showType: '2' },
  ],
  [
    Item.Horn,
    'trumpet',
    Blue,
    say('进阶号角', 'Rally Horn'),
    say('吹响它，英雄便能突破自我', 'For advancing heroes'),
  ],
  [Item.Iron, 'hammer_and_pick', Green, say('铁锭', 'Iron'), say('打造装备的材料', 'For upgrading gear')],
  [Item.Leather, 'purse', Green, say('皮革', 'Leather'), say('打造装备的材料', 'For upgrading gear')],
  [Item.Rivet, 'gear', Blue, say('精钢铆钉', 'Steel Rivet'), say('进阶装备的材料', 'For advancing gear')],
  [Item.Thread, 'ribbon', Blue, say('金丝线', 'Golden Thread'), say('进阶装备的材料', 'For advancing gear')],
  [
    Item.GearStone,
    'magnet',
    Blue,
    say('渔具零件', 'Tackle Parts'),
    say('用于强化渔具', 'Makes fishing tackle better'),
  ],
  [
    Item.TackleWax,
    'soap',
    Blue,
    say('洗练蜡', 'Tackle Wax'),
    say('用于洗练渔具', 'For refining fishing tackle'),
  ],
  [
    Item.OrderTicket,
    'ticket',
    Blue,
    say('订单刷新券', 'Order Ticket'),
    say('可以换一张钓鱼订单', 'Replaces a fishing order'),
  ],
  [
    Item.SummonerFeather,
    'feather',
    Blue,
    say('灵羽', 'Spirit Feather'),
    say('召唤师升级所需', 'Raises the summoner'),
    { showType: '2' },
  ],
  [
    Item.BookPage,
    'page_with_curl',
    Purple,
    say('手册残页', 'Loose Page'),
    say('拼成召唤师的训练手册', "For the summoner's Handbook"),
  ],
  [
    Item.TransformDust,
    'sparkles',
    Purple,
    say('变身之尘', 'Morphing Dust'),
    say('英雄变身和改造所需', 'For transforming heroes and improving artifacts'),
  ],
  [
    Item.Hourglass,
    'hourglass_done',
    Blue,
    say('变身沙漏', 'Quick Hourglass'),
    say('英雄变身时间减少30分钟', "Shortens a hero's transformation by 30 minutes"),
    { type: ItemType.EPropTypeReduceTransformTime, effect: [30 * 60] },
  ],
  [
    Item.WishStar,
    'glowing_star',
    Purple,
    say('许愿星', 'Wishing Star'),
    say('可在集市和节日商店换好物', 'Buys good things at bazaars and fairs'),
  ],
  [
    Item.RenameCard,
    'fountain_pen',
    Purple,
    say('改名卡', 'Rename Card'),
    say('可以更改一次名字', 'Changes your name once'),
  ],
  [
    Item.Voucher,
    'label',
    Orange,
    say('代金券', 'Voucher'),
    say('可抵扣商品价格', 'Pays for goods'),
    { type: ItemType.EPropTypeRechargeGold },
  ],
  [
    Item.GoldVoucher,
    'admission_tickets',
    Orange,
    say('金券', 'Golden Voucher'),
    say('可抵扣商品价格', 'Pays for goods'),
    { type: ItemType.EPropTypeRechargeGold },
  ],
  [
    Item.FirstCoupon,
    'ticket',
    Purple,
    say('点券兑换券', 'Coupon'),
    say('可免费兑换60点券商品', 'Pays for the pack of 60 diamonds'),
    { type: ItemType.EPropTypeRecharge, effect: [1001] },
  ],
  [
    Item.FriendPower,
    'high_voltage',
    Orange,
    say('体力', 'Stamina'),
    say('占领罐头和抓捕宠物所需', 'For taking cans and catching pets'),
  ],
  [
    Item.BaitWorm,
    'worm',
    Green,
    say('蚯蚓鱼饵', 'Worm'),
    say('什么鱼都爱吃', 'Every fish likes it'),
    { type: ItemType.EPropTypeFishBait },
  ],
  [
    Item.BaitShrimp,
    'shrimp',
    Blue,
    say('鲜虾鱼饵', 'Shrimp'),
    say('稀有的鱼爱吃的鱼饵', 'Rare fish like it'),
    { type: ItemType.EPropTypeFishBait },
  ],
  [
    Item.Torch,
    'fire',
    Blue,
    say('火把', 'Torch'),
    say('点燃后自动攻击，并提升战斗速度', 'Attacks by itself and speeds up the battle'),
    { type: ItemType.EPropTypeHangUpSystemTurret },
  ],
];

const ticketIcons: Readonly<Partial<Record<Item, string>>> = {
  [Item.ChampionTicket]: 'admission_tickets',
  [Item.FishingPower]: 'high_voltage',
};

const tickets: readonly (readonly [Item, string, string, Feature, ItemType?])[] = [
  [
    Item.SummonTicket,
    say('招募券', 'Summoning Ticket'),
    say('用于招募英雄', 'Summons a hero'),
    Feature.HeroGaCha,
  ],
  [
    Item.ArenaTicket,
    say('竞技券', 'Arena Ticket'),
    say('挑战竞技场一次', 'One fight in the arena'),
    Feature.SeasonArena,
  ],
  [
    Item.QuickBattleTicket,
    say('快速战斗券', 'Quick Battle Ticket'),
    say('立即获得2小时挂机收益，不含活动道具', 'Two hours of idle earnings at once, without event items'),
    Feature.Zero,
  ],
  [
    Item.ChampionTicket,
    say('爬塔券', 'Tower Ticket'),
    say('挑战爬塔一次', 'One try in the tower'),
    Feature.Champion,
    ItemType.EPropTypeChampionBattleTimes,
  ],
  [
    Item.FortressTicket,
    say('梦境券', 'Dream Ticket'),
    say('挑战梦境一次', 'One try in a dream'),
    Feature.DailyFortress,
  ],
  [Item.ToyTicket, say('玩具券', 'Toy Ticket'), say('制作一次玩具', 'Makes one toy'), Feature.ToyMaker],
  [
    Item.ServerArenaTicket,
    say('跨服竞技券', 'Grand Arena Ticket'),
    say('挑战跨服竞技场一次', 'One fight in the Grand Arena'),
    Feature.ServerArena,
  ],
  [
    Item.GuildTicket,
    say('联盟BOSS券', 'Guild Boss Ticket'),
    say('挑战联盟BOSS一次', 'One fight with the guild boss'),
    Feature.Guild,
    ItemType.EPropTypeGuildTranscriptTimes,
  ],
  [
    Item.FishingPower,
    say('钓鱼体力', 'Fishing Stamina'),
    say('抛竿所需', 'For each cast'),
    Feature.Fishing,
    ItemType.EPropTypeFishPower,
  ],
];

// --- boxes and other things that are opened ---

const boxUse = { useType: UseType.Direct, maxUseOnce: 99, batchType: 1 };
/** Tickets that players use in the bag, for further tries or earnings. */
const usableTickets: readonly Item[] = [Item.ChampionTicket, Item.FortressTicket, Item.QuickBattleTicket];
const boxes = [
  makeItem(
    Item.BeginnersGift,
    'wrapped_gift',
    Green,
    say('新手礼包', "Beginner's Pack"),
    say('打开可获得新手物资', 'Holds all that a beginner needs'),
    {
      ...boxUse,
      type: ItemType.EPropTypeFixedBox,
      effect: [share(400), share(200, Item.Honey), item(Item.SummonTicket, 5)],
    },
  ),
  makeItem(
    Item.Chest,
    'chest',
    Blue,
    say('探险宝箱', "Explorer's Chest"),
    say('随机获得一种物资', 'Holds one of several things'),
    {
      ...boxUse,
      type: ItemType.EPropTypeRandomBox,
      effect: [
        share(300),
        share(75, Item.Honey),
        share(75, Item.Iron),
        item(Item.Torch, 1),
        diamonds(30),
        ...treasures.map(({ id }) => item(id, 1)),
      ],
    },
  ),
  makeItem(
    Item.ChoiceBox,
    'briefcase',
    Purple,
    say('自选材料箱', 'Material Box'),
    say('选择一种材料获得', 'Choose one material'),
    {
      ...boxUse,
      type: ItemType.EPropTypeSelectBox,
      effect: [...[Item.Honey, Item.SummonerFeather, Item.Iron].map((code) => share(250, code)), share(500)],
    },
  ),
  makeItem(
    Item.KeyPiece,
    'old_key',
    Blue,
    say('宝箱钥匙碎片', 'Key Piece'),
    say('集齐10个可合成一个探险宝箱', "10 of them make an explorer's chest"),
    {
      type: ItemType.EPropTypeChip2,
      useType: UseType.Compound,
      maxUseOnce: 99,
      effect: { compoundNum: 10, pool: [item(Item.Chest, 1)] },
    },
  ),
];

/** They don't show in the bag, as a screen of their own opens them. */
const crystals = (
  [
    [Item.GreenCrystal, 'green', Green, say('绿水晶', 'Green Crystal'), 1],
    [Item.BlueCrystal, 'blue', Blue, say('蓝水晶', 'Blue Crystal'), 3],
    [Item.PurpleCrystal, 'purple', Purple, say('紫水晶', 'Purple Crystal'), 8],
    [Item.OrangeCrystal, 'gold', Orange, say('金水晶', 'Golden Crystal'), 20],
    [Item.RedCrystal, 'red', Red, say('红水晶', 'Red Crystal'), 50],
  ] as const
).map(([id, picture, color, name, worth]) =>
  makeItem(
    id,
    `thing/crystal_${picture}`,
    color,
    name,
    say('敲开它，看看里面有什么', 'Break it and see what it holds'),
    {
      type: ItemType.EPropTypeCrystalTowerBox,
      useType: UseType.Direct,
      maxUseOnce: 10,
      showInPropWarehouse: 0,
      effect: [crystalScore(worth), share(2 * worth), share(2 * worth, Item.Honey), diamonds(2 * worth)],
    },
  ),
);

// --- looks of the player ---

const looks = (
  [
    ['fox', '狐狸', 'Fox'],
    ['panda', '熊猫', 'Panda'],
    ['rabbit_face', '兔子', 'Rabbit'],
    ['owl', '猫头鹰', 'Owl'],
  ] as const
).map(([icon, name, english], place) =>
  makeItem(
    Item.FoxPortrait + place,
    icon,
    Blue,
    say(`头像·${name}`, `Portrait: ${english}`),
    say('使用后可更换头像', 'A portrait for your profile'),
    { type: ItemType.EPropTypeAvatar },
  ),
);
const frames = (
  [
    ['rosette', '勋章', 'Rosette'],
    ['crown', '王冠', 'Crown'],
    ['cherry_blossom', '樱花', 'Blossom'],
  ] as const
).map(([icon, name, english], place) =>
  makeItem(
    Item.RosetteFrame + place,
    icon,
    Purple,
    say(`头像框·${name}`, `Frame: ${english}`),
    say('使用后可更换头像框', 'A frame for your portrait'),
    { type: ItemType.EPropTypeFrame },
  ),
);

const kinds: readonly (readonly [ItemType, string])[] = [
  [ItemType.EPropTypeGemeral, say('道具', 'Item')],
  [ItemType.EPropTypeRandomBox, say('随机宝箱', 'Random Chest')],
  [ItemType.EPropTypeSelectBox, say('自选宝箱', 'Choice Chest')],
  [ItemType.EPropTypeFixedBox, say('礼包', 'Pack')],
  [ItemType.EPropTypeChip, say('英雄碎片', 'Hero Shard')],
  [ItemType.EPropTypeChip2, say('合成材料', 'Parts')],
  [ItemType.EPropTypeAvatar, say('头像', 'Portrait')],
  [ItemType.EPropTypeFrame, say('头像框', 'Frame')],
  [ItemType.EPropTypeCrystalTowerBox, say('水晶', 'Crystals')],
  [ItemType.EPropTypeHangUpSystemTurret, say('火把', 'Torch')],
  [ItemType.EPropTypeRecharge, say('兑换券', 'Coupon')],
  [ItemType.EPropTypeRechargeGold, say('代金券', 'Voucher')],
  [ItemType.EPropTypeChampionBattleTimes, say('挑战券', 'Ticket')],
  [ItemType.EPropTypeGuildTranscriptTimes, say('挑战券', 'Ticket')],
  [ItemType.EPropTypeFishBait, say('鱼饵', 'Bait')],
  [ItemType.EPropTypeFishPower, say('体力', 'Stamina')],
  [ItemType.EPropTypeReduceTransformTime, say('变身加速', 'Speed-Up')],
  [ItemType.EPropTypeQuickOutPut, say('冒险收获', 'From the Road')],
];

/** Share items. Players never have any, as they get the thing that it stands for instead. */
const shares = growing.map(([type, code], place) =>
  makeItem(
    shareCode(place),
    'hourglass_done',
    Green,
    say('冒险收获', 'From the Road'),
    say('数量随你的关卡增长', 'Grows with your stage'),
    { type: ItemType.EPropTypeQuickOutPut, effect: [type, code], showInPropWarehouse: 0 },
  ),
);

const items = [
  ...shares,
  ...materials.map((row) => makeItem(...row)),
  ...tickets.map(([id, name, desc, moduleId, type = ItemType.EPropTypeGemeral]) =>
    makeItem(id, ticketIcons[id] ?? 'ticket', Blue, name, desc, {
      type,
      moduleId,
      ...(usableTickets.includes(id) && boxUse),
    }),
  ),
  ...boxes,
  ...crystals,
  ...universalChips,
  ...chips,
  redShard,
  ...looks,
  ...frames,
];
const names = new Map(items.map(({ id, name }) => [id, name]));
/** Names of items by code. A share item has the name of the thing that it stands for. */
export const itemNames: ReadonlyMap<number, string> = new Map([
  ...names,
  ...growing.map(([, code], place) => [shareCode(place), names.get(code) ?? say('金币', 'Gold')] as const),
]);

export default [
  rows(ItemLO, items),
  rows(
    ItemTypeLO,
    kinds.map(([type, desc]) => ({ type, desc })),
  ),
];
