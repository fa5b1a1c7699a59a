import type { Triple } from '#config/column/columns';
import { MainWayLO, WayLO } from '#config/table/items';
import { Feature } from '#proxy/proto/CommonProto';
import { rows } from '../format/TableContent';
import { chipCode, diamonds, fishCoins, gold, Item, item } from './codes';
import { roster } from './roster';
import { say } from './say';

export enum Way {
  Adventure = 1,
  Recruiting = 2,
  Shop = 3,
  Tasks = 4,
  Crystals = 5,
  GoldenTouch = 6,
  Fishing = 7,
}

const ways: readonly (readonly [Way, desc: string, Feature])[] = [
  [Way.Adventure, say('冒险', 'Adventure'), Feature.HangUpSystem],
  [Way.Recruiting, say('招募', 'Recruiting'), Feature.HeroGaCha],
  [Way.Shop, say('黑市', 'Black Market'), Feature.ShopMystical],
  [Way.Tasks, say('每日任务', 'Daily Tasks'), Feature.Task],
  [Way.Crystals, say('开启水晶', 'Opening Crystals'), Feature.CrystalTower],
  [Way.GoldenTouch, say('点金手', 'Golden Touch'), Feature.TouchGoldHand],
  [Way.Fishing, say('钓鱼', 'Fishing'), Feature.Fishing],
];

const { Adventure, Recruiting, Shop, Tasks, Crystals, GoldenTouch, Fishing } = Way;
const waysTo: readonly (readonly [Triple, readonly Way[]])[] = [
  [gold(1), [Adventure, GoldenTouch]],
  [diamonds(1), [Tasks, Crystals]],
  [item(Item.Honey, 1), [Adventure, Crystals, Shop]],
  [item(Item.Horn, 1), [Adventure, Shop]],
  [item(Item.SummonerFeather, 1), [Adventure]],
  ...[Item.Iron, Item.Leather, Item.Rivet, Item.Thread].map((code) => [item(code, 1), [Adventure]] as const),
  [item(Item.Torch, 1), [Tasks, Shop]],
  [item(Item.SummonTicket, 1), [Tasks, Shop]],
  ...[Item.GreenCrystal, Item.BlueCrystal, Item.PurpleCrystal, Item.OrangeCrystal, Item.RedCrystal].map(
    (code) => [item(code, 1), [Adventure]] as const,
  ),
  [fishCoins(1), [Fishing]],
  ...[Item.GearStone, Item.TackleWax, Item.OrderTicket, Item.BaitShrimp].map(
    (code) => [item(code, 1), [Fishing]] as const,
  ),
  ...roster.map((hero) => [item(chipCode(hero.kind), 1), [Recruiting]] as const),
];

export default [
  rows(
    WayLO,
    ways.map(([id, desc, moduleId]) => ({ id, desc, moduleId })),
  ),
  rows(
    MainWayLO,
    waysTo.map(([[entityType, code], ways]) => ({ entityType, code, ways })),
  ),
];
