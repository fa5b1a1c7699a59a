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

it('a shop that got no answer is asked again when its own tab is tapped, and then no more', async () => {
  const type = ShopType.ShopTypeRefresh;
  const asked = () => line.sent.filter(([name]) => name === 'GetShopInfo').length;
  const tapTab = () => find('tabbar').getComponent(TabBarComponent)?.setIndex(0);
  ShopMgr.Ins.openByType({ shopType: type });
  await show(ShopRefreshView, { shopType: type });
  expect(asked()).toBe(1);
  tapTab();
  expect(asked()).toBe(2);
  line.receive(new GetShopInfoR_Shop_S2C(), { shopInfo: { type, buyRecords: [] } }, [{ type }]);
  tapTab();
  expect(asked()).toBe(2);
});
