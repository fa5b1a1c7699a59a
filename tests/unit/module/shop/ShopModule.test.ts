import '#module/features';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { ItemLO } from '#config/table/items';
import { ShopLO } from '#config/table/shops';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SDKMgrEvents } from '#core/sdk/SDKMgrEvents';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { ServerClock } from '#core/utils/time/ServerClock';
import { failAll } from '#extension/socket/RequestWaiter';
import { RewardList } from '#framework/service/entity/RewardList';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { LostAnswers } from '#module/net/LostAnswers';
import { chooseGoods } from '#module/shop/chooseGoods';
import { discountText } from '#module/shop/items/goodsPrice';
import { tierPercent } from '#module/shop/items/ShopUIItem2';
import { ShopModule, ShopModuleEventType } from '#module/shop/ShopModule';
import { EntityType } from '#proxy/proto/CommonProto';
import {
  BuyGoodsR_Shop_S2C,
  GetShopInfoR_Shop_S2C,
  ShopType,
  type SShopInfo_Shop_S2C,
} from '#proxy/proto/ShopProto';
import { LogMgr } from '#runtime/LogMgr';
import { forgetSingles } from '#runtime/single';
import { fillTable } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const COIN = 101;
fillTable(ItemLO, [{ id: COIN, name: 'coin' }]);
const limits = [1, 2, 3].map((id) => ({ id, type: 2, limit: [0, id] }));
fillTable(ShopLO, limits);

let line: FakeLine;
let shops: ShopModule;
let handled: unknown[][];

beforeEach(() => {
  forgetSingles();
  UserCacheMgr.Ins.login('7');
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  line = new FakeLine();
  handled = [];
  vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost').mockImplementation((...values) => {
    handled.push(values);
  });
  shops = ShopModule.Ins;
  shops.onLoad();
});
afterEach(() => vi.restoreAllMocks());

it('keeps a record of each shop, and reports which one has changed', () => {
  const changedTypes: number[] = [];
  shops.addListener(ShopModuleEventType.SHOP_INFO_UPDATE, (_, values) =>
    changedTypes.push((values as [SShopInfo_Shop_S2C])[0].type),
  );
  const slots = (num: number) => [{ id: 2, grid: 1, num }];
  line.receive(new GetShopInfoR_Shop_S2C(), { shopInfo: { type: 2, buyRecords: slots(1) } }, [{ type: 2 }]);
  line.receive(new GetShopInfoR_Shop_S2C(), { shopInfo: { type: 9, buyRecords: slots(5) } }, [{ type: 9 }]);
  expect(changedTypes).toEqual([2, 9]);
  expect(shops.curShopInfo?.type).toBe(9);
  expect(shops.infoOf(2)?.type).toBe(2);
  expect(shops.getPurchasedNum(2, 1)).toBe(1);
  shops.onExitGame();
  expect(shops.infoOf(2)).toBeUndefined();
});

it('applies a purchase also from a late answer', () => {
  const reply = {
    clientReward: 'reward',
    clientCost: 'cost',
    shopInfo: { type: ShopType.ShopTypeHonour, buyRecords: [] },
  };
  line.receive(new BuyGoodsR_Shop_S2C(), reply);
  expect(handled[0].slice(0, 2)).toEqual(['reward', 'cost']);
  expect(shops.infoOf(ShopType.ShopTypeHonour)).toBe(reply.shopInfo);
});

it('sends no second purchase until the first has its answer or, if that is lost, its result is known', () => {
  vi.spyOn(PopMgr.Ins, 'show').mockReturnValue();
  const buy = () => {
    shops.buy(2, 1, 1, 1);
    return line.requests('BuyGoods').length;
  };
  buy();
  expect(buy()).toBe(1);
  line.close();
  expect(buy()).toBe(1);
  LostAnswers.Ins.onReloaded();
  expect(buy()).toBe(2);
});

it('shows what was bought automatically also if the answer gets lost', () => {
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue();
  shops.BuyGoodsBatch(ShopType.ShopTypeRefresh, [{ id: 1, num: 1, grid: 1 }]);
  failAll(line.sent[0][2], { reason: 'closed' });
  BagModule.Ins.addItem({ code: COIN, num: 5 });
  LostAnswers.Ins.onReloaded();
  const [[, , shown]] = open.mock.calls as unknown as [[unknown, unknown, { entityList: RewardList }]];
  expect(shown.entityList.entites.map(({ code, num }) => [code, num])).toEqual([[COIN, 5]]);
});

describe('an advertisement', () => {
  const type = ShopType.ShopTypeRefresh;
  const load = (adRefreshDt = 0) =>
    line.receive(new GetShopInfoR_Shop_S2C(), { shopInfo: { type, adRefreshDt, buyRecords: [] } });
  const reports = () => line.requests('RefreshGoodsByAD');
  const loseAnswer = () => failAll(reports().at(-1)?.[2] ?? [], { reason: 'closed' });

  beforeEach(() => {
    const playAds = vi.spyOn(SDKMgr.Ins.sdk, 'playAds').mockReturnValue();
    shops.onEnterGame();
    load();
    shops.watchAd(type);
    SDKMgr.Ins.dispatchEvent(SDKMgrEvents.AdWatchDone, playAds.mock.calls[0][0]);
  });
  afterEach(() => {
    shops.hearing.end();
    shops.onExitGame();
  });

  it('refreshes its shop also if the shop has closed, or the first report gets lost', () => {
    expect(reports().map(([, message]) => message)).toEqual([{ type }]);
    for (const [adRefreshDt, count] of [
      [0, 2],
      [ServerClock.Ins.serverTime() + 1, 2],
    ]) {
      loseAnswer();
      load(adRefreshDt);
      expect(reports()).toHaveLength(count);
    }
  });

  it('from yesterday doesn’t replace today’s new goods, which the player hasn’t bought yet', () => {
    loseAnswer();
    ServerClock.Ins.timeDvalue += 86400;
    load();
    expect([reports().length, shops.isAdDue(type)]).toEqual([1, false]);
  });
});

it('automatic purchases take the selected goods in the order of the slots, while the money lasts', () => {
  const costs = RewardList.parserData([[EntityType.EEntityTypeItem, COIN, 60]]);
  const goods = limits.map((row) => {
    return { data: { ...row, costs } as unknown as ShopLO, shopType: 2, grid: row.id, buyNum: 1 };
  });
  BagModule.Ins.updateItemInfo([{ code: COIN, num: 100 }]);
  // The first is sold out, the last can't be paid any more.
  expect(chooseGoods(goods, [3, 2, 1])).toEqual([{ id: 2, num: 1, grid: 2 }]);
  expect(chooseGoods(goods, [3])).toEqual([{ id: 3, num: 1, grid: 3 }]);
});

it.each([
  ['', {}, false],
  ['7.5折', { discountDisplay: 1, discountReview: 75 }, false],
  ['', { discountDisplay: 1, discountReview: 0 }, false],
  ['', { discountReview: 75 }, false],
  ['8折', { discountDisplay: 1, discountReview: 80, wholeLifeDiscountReview: 50 }, true],
  ['5折', { discountDisplay: 1, wholeLifeDiscountDisplay: 1, wholeLifeDiscountReview: 50 }, true],
  ['', { wholeLifeDiscountDisplay: 1, wholeLifeDiscountReview: 50 }, false],
])('shows the discount "%s" for %o', (text, row, hasWholeLifeCard) => {
  expect(discountText({ data: row as ShopLO, hasWholeLifeCard })).toBe(text);
});

it('the price depends on the number of earlier purchases', () => {
  const tiers = [
    [1, 3, 80],
    [4, 6, 90],
    [8, 0, 70],
  ] as const;
  expect([0, 2, 3, 5, 6, 7, 50].map((bought) => tierPercent(tiers, bought))).toEqual([
    80, 80, 90, 90, 100, 70, 70,
  ]);
});
