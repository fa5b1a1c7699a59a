import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { ServerClock } from '#core/utils/time/ServerClock';
import { DAY } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { WalletModule } from '#framework/service/WalletModule';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import type { CommonTip } from '#module/common/CommonTip';
import { CommonTipsDialog } from '#module/common/views';
import { PlayerModule } from '#module/player/PlayerModule';
import { ShopMgr } from '#module/shop/ShopMgr';
import { ShopModule } from '#module/shop/ShopModule';
import { ShopRefresher } from '#module/shop/view/ShopRefresher';
import { ShopBuyNumView, ShopRefreshView } from '#module/shop/views';
import { Currency } from '#proxy/proto/PropertyProto';
import { GetShopInfoR_Shop_S2C, ShopType } from '#proxy/proto/ShopProto';
import { clock } from '#runtime/Clock';
import { List } from '#runtime/List';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

let line: FakeLine;

beforeAll(() => {
  readGame(main, preload);
  ShopModule.Ins.onLoad();
});
beforeEach(() => {
  openStage();
  line = new FakeLine();
});
afterEach(() => vi.restoreAllMocks());

it('a tap on the open tab requests the shop again, but only until there is an answer', async () => {
  const type = ShopType.ShopTypeRefresh;
  const countRequests = () => line.requests('GetShopInfo').length;
  const tapTab = () => find('tabbar').getComponent(TabBarComponent)?.setIndex(0);
  ShopMgr.Ins.openByType({ shopType: type });
  await show(ShopRefreshView, { shopType: type });
  expect(countRequests()).toBe(1);
  tapTab();
  expect(countRequests()).toBe(2);
  line.receive(new GetShopInfoR_Shop_S2C(), { shopInfo: { type, buyRecords: [] } }, [{ type }]);
  tapTab();
  expect(countRequests()).toBe(2);
});

it('the dialog to buy opens above the market, also if another tab is tapped while it still loads', async () => {
  await show(ShopRefreshView, { shopType: ShopType.ShopTypeRefresh });
  UIMgr.Ins.open(ShopBuyNumView.name, UILayerType.View);
  find('tabbar').getComponent(TabBarComponent)?.setIndex(1);
  const [top] = UIMgr.Ins.place.covers.slice(-1);
  UIMgr.Ins.close(ShopBuyNumView);
  expect([top.name, line.requests('GetShopInfo').length]).toEqual([ShopBuyNumView.name, 1]);
});

it('the button for a refresh appears with the goods, as its price isn’t known before', async () => {
  const type = ShopType.ShopTypeMystery;
  await show(ShopRefreshView, { shopType: type });
  const isShown = () => find('btn_refresh').active;
  expect(isShown()).toBe(false);
  line.receive(new GetShopInfoR_Shop_S2C(), { shopInfo: { type, count: 1, buyRecords: [] } }, [{ type }]);
  expect(isShown()).toBe(true);
});

it('a refresh that is no longer free when the player confirms it shows its price first', () => {
  const type = ShopType.ShopTypeRefresh;
  const update = (count: number) =>
    line.receive(new GetShopInfoR_Shop_S2C(), { shopInfo: { type, count, buyCount: 0, buyRecords: [] } });
  const tips: CommonTip[] = [];
  vi.spyOn(CommonModule.Ins, 'showCommonTip').mockImplementation((tip) => void tips.push(tip));
  update(1);
  new ShopRefresher().ask(type);
  update(0);
  tips[0].onConfirm?.();
  expect(line.sent).toEqual([]);
  expect(tips[1].cost).toHaveLength(1);
});

it('the question about a free refresh closes at midnight, when new goods come', async () => {
  const type = ShopType.ShopTypeRefresh;
  line.receive(new GetShopInfoR_Shop_S2C(), { shopInfo: { type, count: 1, buyRecords: [] } });
  const showTip = vi.spyOn(CommonModule.Ins, 'showCommonTip').mockImplementation(() => {});
  new ShopRefresher().ask(type);
  await show(CommonTipsDialog, showTip.mock.calls[0][0]);
  const tomorrow = TimerManager.getServerTime(false) + DAY;
  vi.spyOn(ServerClock.Ins, 'serverTime').mockReturnValue(tomorrow);
  await clock.advance(1000);
  expect([UIMgr.Ins.isOpen(CommonTipsDialog), line.requests('RefreshGoods')]).toEqual([false, []]);
});

it('automatic purchases that the player switches on first wait until goods are picked', async () => {
  const type = ShopType.ShopTypeRefresh;
  const TICKETS = 1032;
  PlayerModule.Ins.playerVip.vipLevel = 5;
  WalletModule.Ins.setCurrency(Currency.EPropertyTypeDiamond, 1000);
  await show(ShopRefreshView, { shopType: type });
  const buy = async (autoBuyIds: readonly number[]) => {
    const shopInfo = {
      type,
      buyRecords: List.from([{ id: TICKETS, grid: 4, num: 0 }]),
      autoBuyInfo: { autoSwitch: true, autoBuyIds, autoBuyDt: 0 },
    };
    line.receive(new GetShopInfoR_Shop_S2C(), { shopInfo });
    await clock.advance(100);
    return line.sent.flatMap(([name, message]) => (name === 'BuyGoodsBatch' ? [message] : []));
  };
  expect(await buy([])).toEqual([]);
  expect(await buy([TICKETS])).toEqual([{ type, list: [{ id: TICKETS, num: 1, grid: 4 }] }]);
});
