import '#module/features';
import { beforeEach, expect, it } from 'vitest';
import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { EditBoxEvent } from '#engine/text/edit/EditBox';
import { failAll, tellWaiters } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { WalletModule } from '#framework/service/WalletModule';
import { UIMgr } from '#framework/view/UIMgr';
import { MultOptGroup } from '#framework/view/widget/MultOptGroup';
import { ItemDataLoader } from '#module/bag/ItemDataLoader';
import { ShopModule } from '#module/shop/ShopModule';
import { ShopBuyNumView } from '#module/shop/views';
import { SShopInfo_Shop_S2C } from '#proxy/proto/ShopProto';
import { List } from '#runtime/List';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const GEMS = { type: 1, code: 1, num: 10 };

let line: FakeLine;

beforeEach(() => {
  readGame(main, preload);
  openStage();
  line = new FakeLine();
});

it.each([
  { why: 'as many as the player can pay for', owned: 57, leftNum: 9, chosen: 5 },
  { why: 'no more than are left', owned: 5700, leftNum: 9, chosen: 9 },
  { why: 'one, even if the player can’t pay for it', owned: 3, leftNum: 9, chosen: 1 },
])('the button "最大" selects $why', async ({ owned, leftNum, chosen }) => {
  WalletModule.Ins.setCurrency(GEMS.code, owned);
  const countFun = (num: number) => ({ total: num * GEMS.num });
  const shopConfig = { reward: { entites: [] } } as never;
  await show(ShopBuyNumView, { shopConfig, type: 1, id: 0, costs: [GEMS], leftNum, countFun });
  tap('maxBtn');
  expect(find('mult_opt_group').getComponent(MultOptGroup)?.num).toBe(chosen);
});

const showGoods = (id: number) =>
  show(ShopBuyNumView, {
    shopConfig: { reward: { entites: [] } } as never,
    type: 1,
    id,
    grid: 1,
    costs: [GEMS],
  });
const succeed = (args: unknown[]) => tellWaiters(args, (waiter) => waiter.reply({}));

it.each([
  ['closes after a purchase', succeed, false],
  ['closes after a lost answer, as the goods may be sold out', () => line.close(), false],
  ['stays after a refusal', (args: unknown[]) => failAll(args, { reason: 'refused', err: 1 }), true],
  [
    'stays if it shows other goods by the time of the answer',
    (args: unknown[]) => showGoods(1002).then(() => succeed(args)),
    true,
  ],
])('%s', async (_, end, isOpen) => {
  await showGoods(1001);
  tap('btn_buy');
  await end(line.requests('BuyGoods')[0][2]);
  expect(UIMgr.Ins.isOpen(ShopBuyNumView)).toBe(isOpen);
});

it('isn’t offered for what the player lacks until it is known what the last purchase has brought', async () => {
  const isAsked = () => {
    const { length } = line.requests('GetShopInfo');
    ItemDataLoader.askShop(1, () => {});
    return line.requests('GetShopInfo').length > length;
  };
  await showGoods(1001);
  const states = [isAsked()];
  tap('btn_buy');
  states.push(isAsked());
  line.close();
  states.push(isAsked());
  SocketMgr.Ins.unknownResults.clear();
  states.push(isAsked());
  expect(states).toEqual([true, false, false, true]);
});

it('closes when a new day has replaced the goods, or an automatic purchase has taken them', async () => {
  const shopConfig = { reward: { entites: [] } } as never;
  await show(ShopBuyNumView, { shopConfig, type: 1, id: 1001, grid: 2, costs: [GEMS] });
  const update = (ids: readonly number[], num = 0) => {
    const buyRecords = List.from(ids.map((id, place) => ({ id, grid: place + 1, num })));
    ShopModule.Ins.updateShopInfo({
      type: 1,
      info: Object.assign(new SShopInfo_Shop_S2C(), { type: 1, buyRecords }),
    });
    return UIMgr.Ins.isOpen(ShopBuyNumView);
  };
  expect([update([1000, 1001]), update([1001, 1002])]).toEqual([true, false]);
  await show(ShopBuyNumView, { shopConfig, type: 1, id: 1001, grid: 2, costs: [GEMS] });
  expect(update([1000, 1001], 1)).toBe(false);
});

it('stays when the shop loads anew after earlier purchases of goods without a limit', async () => {
  const [type, id] = [0, 9001];
  const load = () => {
    const info = Object.assign(new SShopInfo_Shop_S2C(), {
      type,
      buyRecords: List.of({ id, grid: 1, num: 3 }),
    });
    ShopModule.Ins.updateShopInfo({ type, info });
  };
  load();
  const shopConfig = { reward: { entites: [] } } as never;
  await show(ShopBuyNumView, { shopConfig, type, id, grid: 1, costs: [GEMS] });
  load();
  expect(UIMgr.Ins.isOpen(ShopBuyNumView)).toBe(true);
});

it('the price follows the number while the player types it, since the next tap may buy', async () => {
  const shopConfig = { reward: { entites: [] } } as never;
  const countFun = (num: number) => ({ total: num * GEMS.num });
  await show(ShopBuyNumView, { shopConfig, type: 1, id: 0, costs: [GEMS], leftNum: 90, countFun });
  const chooser = find('mult_opt_group').getComponent(MultOptGroup);
  const price = () => find('btn_buy').getComponent(ColorCostBtnComponent)?.cost?.num;
  const { edit } = chooser ?? {};
  for (const [typed, total] of [
    ['5', 50],
    ['50', 500],
    ['500', 900],
    ['', 10],
  ] as const) {
    if (edit) edit.string = typed;
    edit?.node.emit(EditBoxEvent.Changed, edit);
    expect([edit?.string, price()]).toEqual([typed, total]);
  }
});
