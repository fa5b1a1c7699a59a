import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { HeroArtifactLO } from '#config/table/gear';
import { ItemLO } from '#config/table/items';
import { TimerManager } from '#core/utils/time/TimerManager';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { WalletModule } from '#framework/service/WalletModule';
import { ListEvent } from '#framework/view/list/Cell';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { MultOptGroup, MultOptGroupTypes } from '#framework/view/widget/MultOptGroup';
import { BagModule } from '#module/bag/BagModule';
import { ItemRequests } from '#module/bag/ItemRequests';
import { ItemBuyView, ItemDetailView } from '#module/common/views';
import { HeroArtifactModule } from '#module/hero_artifact/HeroArtifactModule';
import { HeroArtifact_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { clock } from '#runtime/Clock';
import { fillTable, find, openStage, show, tap, textOf, touches } from './stage';

const row = { name: 'thing', icon: 'thing', desc: 'what it is', color: 4, type: 0, effect: '' };
fillTable(ItemLO, [
  { id: 30000001, ...row, useType: 1, batchType: 1 },
  { id: 30000002, ...row, useType: 1, batchType: 0, type: 9, effect: '[[1, 1, 5], [3, 30000001, 2]]' },
  { id: 30000003, ...row, useType: 2, batchType: 2, effect: '{"compoundNum":10,"pool":[[4,40000001,1]]}' },
  { id: 30000004, ...row, useType: 0 },
  { id: 30000005, ...row, useType: 1, batchType: 1, type: 9, effect: '[[3, 30000001, 2]]' },
]);
const TOY = 50000001;
fillTable(HeroArtifactLO, [{ code: TOY, ...row }]);
const toys = Object.assign(new HeroArtifact_GameDef_S2C(), { uuid: 'toys', code: TOY, num: 7 });

let requested: unknown[][] = [];
let toasts: string[] = [];

beforeEach(() => {
  openStage();
  [requested, toasts] = [[], []];
  const requests = ItemRequests.Ins;
  vi.spyOn(requests, 'use').mockImplementation((...values) => void requested.push(['use', ...values]));
  vi.spyOn(requests, 'compound').mockImplementation(
    (...values) => void requested.push(['compound', ...values]),
  );
  vi.spyOn(PopMgr.Ins, 'show').mockImplementation((text) => void toasts.push(text));
});
afterEach(async () => {
  UIMgr.Ins.close(ItemDetailView, false);
  BagModule.Ins.updateItemInfo([]);
  await clock.advance(0);
  vi.restoreAllMocks();
});

async function openItem(code: number, num: number, expiredDt = 0): Promise<void> {
  BagModule.Ins.addItem({ code, num, expiredDt });
  const uuid = `${code}_${expiredDt}`;
  await show(ItemDetailView, { data: EntityDataLoader.Ins.getDataLoader({ type: 3, code, uuid })! });
}

it('offers to use the whole stack, and uses the number that the player chooses', async () => {
  await openItem(30000001, 25);
  const chooser = find('mult_opt_group').getComponent(MultOptGroup)!;
  expect([chooser.num, chooser.max, textOf('lb_num')]).toEqual([25, 25, '数量：25']);
  chooser.num = 3;
  chooser.dispatchEvent(MultOptGroupTypes.NumberChanged, 3);
  tap('btn_right');
  expect([requested, UIMgr.Ins.isOpen(ItemDetailView)]).toEqual([[['use', 30000001, 3, undefined]], false]);
});

it('follows the amount while it is open, and keeps what the player has chosen', async () => {
  await openItem(30000005, 25);
  const chooser = find('mult_opt_group').getComponent(MultOptGroup)!;
  const gain = async (num: number) => {
    BagModule.Ins.addItem({ code: 30000005, num });
    await clock.advance(500);
    return [textOf('lb_num'), chooser.max, chooser.num];
  };
  expect(await gain(5)).toEqual(['数量：30', 30, 30]);
  find('gp_reward').getComponent(ListView)!.getItemByIndex(0)!.emit(ListEvent.ListItemTouched, 0, true);
  chooser.num = 8;
  chooser.dispatchEvent(MultOptGroupTypes.NumberChanged, 8);
  expect(await gain(-10)).toEqual(['数量：20', 20, 8]);
  tap('btn_right');
  expect(requested).toEqual([['use', 30000005, 8, 30000001]]);
});

it('a change of the amount doesn’t interrupt a finger that holds "+"', async () => {
  await openItem(30000003, 900);
  await clock.advance(500);
  const chooser = find('mult_opt_group').getComponent(MultOptGroup)!;
  touches.begin(1, chooser.plusBtn!.node.toWorld());
  BagModule.Ins.addItem({ code: 30000003, num: 10 });
  await clock.advance(500);
  const before = chooser.num;
  await clock.advance(500);
  touches.cancel(1);
  expect([chooser.max, chooser.num > before]).toEqual([91, true]);
});

it.each([
  ['gold', [1, 2], () => WalletModule.Ins.setCurrency(2, 7)],
  ['toys', [9, TOY], () => HeroArtifactModule.Ins.updateToys([toys])],
])('follows the amount of %s', async (_, [type, code], gain) => {
  await show(ItemDetailView, { data: EntityDataLoader.Ins.getDataLoader({ type, code })! });
  const before = textOf('lb_num');
  gain();
  expect([before, textOf('lb_num')]).toEqual(['数量：0', '数量：7']);
});

it('offers no more of a huge stack than the server accepts at once', async () => {
  await openItem(30000001, 25_000);
  tap('btn_right');
  expect(requested).toEqual([['use', 30000001, 10_000, undefined]]);
});

it('uses a box with several things only after the player has chosen one', async () => {
  await openItem(30000002, 4);
  expect(find('gp_oper').active).toBe(false);
  tap('btn_right');
  expect([requested, toasts]).toEqual([[], ['“请选择心仪道具后，再使用”']]);
  const list = find('gp_reward').getComponent(ListView)!;
  for (const index of [0, 1]) list.getItemByIndex(index)!.emit(ListEvent.ListItemTouched, index, true);
  tap('btn_right');
  expect(requested).toEqual([['use', 30000002, 1, 30000001]]);
});

it.each([
  { owned: 35, heroes: 3, asks: [['compound', 30000003, 1]], says: [] },
  { owned: 7, heroes: 0, asks: [], says: ['所需碎片不足'] },
])('makes $heroes heroes of $owned chips', async ({ owned, heroes, asks, says }) => {
  await openItem(30000003, owned);
  expect(find('gp_oper').active).toBe(heroes > 0);
  if (heroes) expect(find('mult_opt_group').getComponent(MultOptGroup)!.max).toBe(heroes);
  tap('btn_right');
  expect([requested, toasts]).toEqual([asks, says]);
});

it.each([
  { hours: 30, text: '有效期：2天' },
  { hours: 20, text: '有效期：今天' },
  { hours: -5, text: '有效期：今天' },
])('expires in $hours hours: "$text"', async ({ hours, text }) => {
  vi.spyOn(TimerManager, 'getServerTime').mockReturnValue(1_000_000);
  await openItem(30000004, 1, 1_000_000 + hours * 3600);
  expect([textOf('lb_dt'), find('gp_btn').active]).toEqual([text, false]);
});

// Has to be the last test: both screens have nodes of the same names.
it('shows how many items the chosen number of exchanges brings', async () => {
  const offer = { rewards: [[3, 30000001, 2]], costs: [[3, 30000002, 5]], canMaxBuyCount: 9 } as const;
  await show(ItemBuyView, offer);
  expect(textOf('lb_num')).toBe('数量：2 ');
  const chooser = find('mult_opt_group').getComponent(MultOptGroup)!;
  chooser.num = 4;
  chooser.dispatchEvent(MultOptGroupTypes.NumberChanged, 4);
  expect(textOf('lb_num')).toBe('数量：8 ');
  UIMgr.Ins.close(ItemBuyView, false);
});
