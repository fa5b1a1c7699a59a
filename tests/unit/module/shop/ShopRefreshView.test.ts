import { beforeAll, beforeEach, expect, it } from 'vitest';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { ShopMgr } from '#module/shop/ShopMgr';
import { ShopModule } from '#module/shop/ShopModule';
import { ShopRefreshView } from '#module/shop/views';
import { GetShopInfoR_Shop_S2C, ShopType } from '#proxy/proto/ShopProto';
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

it('a tap on the open tab requests the shop again, but only until there is an answer', async () => {
  const type = ShopType.ShopTypeRefresh;
  const countRequests = () => line.sent.filter(([name]) => name === 'GetShopInfo').length;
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
