import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { CommonModule } from '#module/common/CommonModule';
import type { CommonTip } from '#module/common/CommonTip';
import { ShopMgr } from '#module/shop/ShopMgr';
import { ShopModule } from '#module/shop/ShopModule';
import { ShopRefresher } from '#module/shop/view/ShopRefresher';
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
