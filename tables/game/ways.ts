import type { Triple } from '#config/column/columns';
import { MainWayLO, WayLO } from '#config/table/items';
import { ColorType, EntityType, Feature } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { ShopType } from '#proxy/proto/ShopProto';
import { rows, type TableContent } from '../format/TableContent';
import { chipCode, diamonds, fishCoins, gold, Item, item, merit } from './codes';
import { roster } from './roster';
import { say } from './say';
import { universalChip } from './shards';

export enum Way {
  Adventure = 1,
  Recruiting = 2,
  Shop = 3,
  Tasks = 4,
  Crystals = 5,
  GoldenTouch = 6,
  Fishing = 7,
  MysteryShop = 8,
  Achievements = 9,
  Events = 10,
  Waiting = 11,
  Chests = 12,
  Tower = 13,
  Dreams = 14,
  Canyon = 15,
  FieldBoss = 16,
  WorldBoss = 17,
  Maze = 18,
  Arena = 19,
  GrandArena = 20,
  Ladder = 21,
  Guild = 22,
  Friends = 23,
  Pets = 24,
  Recharge = 25,
  /** The adventure, for items that it brings only during their event. */
  Finds = 26,
  StyleShop = 27,
  HonourShop = 28,
  WeeklyTasks = 29,
}

/** Number of the weekly page in the task panel. */
const WEEKLY_PAGE = 2;

const ways: readonly (readonly [Way, desc: string, Feature, page?: number])[] = [
  [Way.Adventure, say('冒险', 'Adventure'), Feature.HangUpSystem],
  [Way.Recruiting, say('招募', 'Summon'), Feature.HeroGaCha],
  [Way.Shop, say('黑市', 'Black Market'), Feature.ShopMystical],
  [Way.Tasks, say('每日任务', 'Daily Tasks'), Feature.Task],
  [Way.WeeklyTasks, say('每周任务', 'Weekly Tasks'), Feature.Task, WEEKLY_PAGE],
  [Way.Crystals, say('开启水晶', 'Opening Crystals'), Feature.CrystalTower],
  [Way.GoldenTouch, say('兑换金币', 'Golden Touch'), Feature.TouchGoldHand],
  [Way.Fishing, say('钓鱼', 'Fishing'), Feature.Fishing],
  [Way.MysteryShop, say('神秘商店', 'Mystery Shop'), Feature.ShopMystical, ShopType.ShopTypeMystery],
  [Way.StyleShop, say('皮肤商店', 'Style Shop'), Feature.ShopMystical, ShopType.ShopTypeDerma],
  [Way.HonourShop, say('荣耀商店', 'Honour Shop'), Feature.ShopMystical, ShopType.ShopTypeHonour],
  [Way.Achievements, say('成就', 'Achievements'), Feature.TaskSecAchieve],
  // No button leads to events, which come and go, nor to waiting.
  [Way.Events, say('限时活动', 'Events'), Feature.Zero],
  [Way.Waiting, say('随时间恢复', 'Recovers over time'), Feature.Zero],
  [Way.Chests, say('打开探险宝箱', "Explorer's Chests"), Feature.Bag],
  [Way.Tower, say('荣耀之塔', 'Tower of Glory'), Feature.Champion],
  [Way.Dreams, say('梦境挑战', 'Dream Trials'), Feature.DailyFortress],
  [Way.Canyon, say('峡谷守卫战', 'Canyon Guard'), Feature.Canyon],
  [Way.FieldBoss, say('野外BOSS', 'Wild Boss'), Feature.TrialBoss],
  [Way.WorldBoss, say('世界BOSS', 'World Boss'), Feature.ServerBoss],
  [Way.Maze, say('深渊迷宫', 'Deep Maze'), Feature.AbyssMaze],
  [Way.Arena, say('竞技场', 'Arena'), Feature.SeasonArena],
  [Way.GrandArena, say('跨服竞技场', 'Grand Arena'), Feature.ServerArena],
  [Way.Ladder, say('排位赛', 'Ladder'), Feature.Qualifying],
  [Way.Guild, say('联盟', 'Guild'), Feature.Guild],
  [Way.Friends, say('好友（抢罐头）', 'Friends (Cans)'), Feature.Friend],
  [Way.Pets, say('好友宠物', 'Friend Pets'), Feature.FriendPet],
  [Way.Recharge, say('充值', 'Top-Up'), Feature.Recharge],
  [Way.Finds, say('冒险（活动期间）', 'Adventure, during the event'), Feature.HangUpSystem],
];

const { Adventure, Recruiting, Shop, Tasks, WeeklyTasks, Crystals, GoldenTouch, Fishing } = Way;
const { MysteryShop, StyleShop, HonourShop, Achievements, Events, Tower, Dreams, Canyon, Maze } = Way;

const money = (code: Currency): Triple => [EntityType.EEntityTypeMoney, code, 1];
const points = (code: Experience): Triple => [EntityType.EEntityTypeExp, code, 1];

/** Where each thing comes from, the best way first. */
const waysTo: readonly (readonly [Triple | readonly Triple[], readonly Way[]])[] = [
  [gold(1), [Adventure, GoldenTouch, Dreams]],
  [diamonds(1), [Tasks, Achievements, Tower, Crystals, Canyon]],
  [merit(1), [Way.Guild]],
  [money(Currency.EPropertyTypeCrystalTower), [Crystals]],
  [points(Experience.EExpTypePlayer), [Adventure]],
  [points(Experience.EExpTypeVip), [Way.Recharge]],
  [points(Experience.EExpTypeDailyTask), [Tasks]],
  [points(Experience.EExpTypeWeekTask), [WeeklyTasks]],
  [points(Experience.EExpTypeSecondAchievement), [Achievements]],
  [points(Experience.EExpTypeGuild), [Way.Guild]],
  [points(Experience.EExpTypeFishing), [Fishing]],
  [points(Experience.EExpTypeSeasonArenaWarOrder), [Way.Arena]],
  [points(Experience.EExpTypeTrialBossWarOrder), [Way.FieldBoss]],

  [item(Item.Honey, 1), [Adventure, Tower, Dreams, Crystals, Shop]],
  [item(Item.Horn, 1), [Adventure, Dreams]],
  [item(Item.SummonerFeather, 1), [Adventure, Dreams, Shop, StyleShop]],
  [item(Item.Iron, 1), [Adventure, Dreams, Canyon, Way.WorldBoss, Maze, Shop]],
  [item(Item.Leather, 1), [Adventure, Dreams]],
  [things(Item.Rivet, Item.Thread), [Adventure]],
  [item(Item.Torch, 1), [Tasks, Crystals, MysteryShop, HonourShop]],
  [item(Item.SummonTicket, 1), [Tasks, Adventure, Canyon, Way.Ladder, MysteryShop, HonourShop]],
  [things(Item.GreenCrystal, Item.BlueCrystal, Item.PurpleCrystal), [Adventure, MysteryShop]],
  [things(Item.OrangeCrystal, Item.RedCrystal), [Adventure]],

  [fishCoins(1), [Fishing]],
  [item(Item.GearStone, 1), [Fishing, MysteryShop, StyleShop]],
  [things(Item.TackleWax, Item.OrderTicket, Item.BaitWorm, Item.BaitShrimp), [Fishing]],
  [things(Item.FriendPower, Item.FishingPower), [Way.Waiting]],

  [item(Item.ArenaTicket, 1), [Way.Arena, Tasks, HonourShop]],
  [item(Item.ServerArenaTicket, 1), [WeeklyTasks]],
  [item(Item.QuickBattleTicket, 1), [Way.Friends, Way.Pets, MysteryShop, HonourShop]],
  [things(Item.ChampionTicket, Item.FortressTicket, Item.GuildTicket), [HonourShop]],
  [item(Item.ToyTicket, 1), [Adventure, MysteryShop, HonourShop]],
  [item(Item.BookPage, 1), [Adventure, HonourShop]],
  [item(Item.WishStar, 1), [Events, StyleShop, HonourShop]],
  [item(Item.TransformDust, 1), [Adventure, StyleShop]],
  [item(Item.Hourglass, 1), [Events]],
  [item(Item.RenameCard, 1), [Achievements, StyleShop]],
  [things(Item.BeginnersGift, Item.FoxPortrait, Item.OwlPortrait), [Achievements]],
  [things(Item.RosetteFrame, Item.CrownFrame), [Way.Ladder]],
  [things(Item.PandaPortrait, Item.RabbitPortrait, Item.BlossomFrame), [Events]],
  [things(Item.Chest, Item.ChoiceBox), [WeeklyTasks, Events]],
  [item(Item.KeyPiece, 1), [Tasks, HonourShop]],
  [item(Item.RedShard, 1), [HonourShop, Events]],
  [things(universalChip(ColorType.EColorTypeOrange), universalChip(ColorType.EColorTypeRed)), [Events]],
  [item(Item.GoldVoucher, 1), [Way.Recharge]],
  [things(Item.Apple, Item.Seedling), [Way.Finds]],
  [things(Item.Chocolate, Item.CrystalBall, Item.SpringBag), [Events]],
  [chipsOf(isOnShelves), [Recruiting, Shop]],
  // Red shards come out of random shards, which the Honour Shop sells.
  [chipsOf((color) => color === ColorType.EColorTypeRed), [Recruiting, HonourShop]],
  [chipsOf((color) => color < ColorType.EColorTypePurple || color > ColorType.EColorTypeRed), [Recruiting]],
];

/** Whether the black market sells shards of this colour. */
function isOnShelves(color: ColorType): boolean {
  return color === ColorType.EColorTypePurple || color === ColorType.EColorTypeOrange;
}

function chipsOf(isWanted: (color: ColorType) => boolean): Triple[] {
  return things(...roster.filter(({ color }) => isWanted(color)).map(({ kind }) => chipCode(kind)));
}

function things(...codes: readonly number[]): Triple[] {
  return codes.map((code) => item(code, 1));
}

/** Rows that tell where items come from, for the file that has the items. */
export const waysOf = (items: readonly { readonly id: number }[], ...ways: readonly Way[]): TableContent =>
  rows(
    MainWayLO,
    items.map(({ id }) => ({ entityType: EntityType.EEntityTypeItem, code: id, ways })),
  );

const isOne = (thing: Triple | readonly Triple[]): thing is Triple => typeof thing[0] === 'number';

export default [
  rows(
    WayLO,
    ways.map(([id, desc, moduleId, page = 0]) => ({ id, desc, moduleId, page })),
  ),
  rows(
    MainWayLO,
    waysTo.flatMap(([named, ways]) =>
      (isOne(named) ? [named] : named).map(([entityType, code]) => ({ entityType, code, ways })),
    ),
  ),
];
