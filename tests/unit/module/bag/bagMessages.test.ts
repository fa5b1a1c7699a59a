import '#module/features';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ItemLO } from '#config/table/items';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CompoundR_Bag_S2C, UsePropBySortR_Bag_S2C, UsePropR_Bag_S2C } from '#proxy/proto/BagProto';
import { LogMgr } from '#runtime/LogMgr';
import { forgetSingles } from '#runtime/single';
import { fillTable } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

fillTable(ItemLO, [{ id: 101, name: 'crystal' }]);

let line: FakeLine;
let events: string[];
let handled: unknown[][];

beforeEach(() => {
  forgetSingles();
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  line = new FakeLine();
  vi.spyOn(SocketMgr.Ins, 'showError').mockReturnValue();
  handled = [];
  vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost').mockImplementation((reward, cost, show) => {
    handled.push([reward, cost, show]);
  });
  events = [];
  const bag = BagModule.Ins;
  bag.onLoad();
  for (const event of [BagModuleEventType.UseBagItem, BagModuleEventType.CompoundBagItem]) {
    bag.addListener(event, () => events.push(BagModuleEventType[event]));
  }
});
afterEach(() => vi.restoreAllMocks());

const given = { clientReward: 'reward', clientCost: 'cost' };

it('combining shards shows the reward screen, unless the request asks for none', () => {
  line.receive(new CompoundR_Bag_S2C(), given, [{ blockShowReward: true }]);
  line.receive(new CompoundR_Bag_S2C(), given);
  expect(handled).toEqual([
    ['reward', 'cost', false],
    ['reward', 'cost', true],
  ]);
  expect(events).toEqual(['CompoundBagItem', 'CompoundBagItem']);
});

it('rewards of opened crystals go to the request’s callback, which may be missing', () => {
  const rewardCallback = vi.fn();
  const reply = { ...given, rewardShow: [{ type: 3, code: 101, num: 2 }] };
  const request = { isUseCrystal: true, rewardCallback, useCount: 10, useItemCode: 7 };
  line.receive(new UsePropBySortR_Bag_S2C(), reply, [request]);
  line.receive(new UsePropBySortR_Bag_S2C(), reply, [{ isUseCrystal: true }]);
  expect(handled.map(([, , show]) => show)).toEqual([false, false]);
  const [[rewards, ...rest]] = rewardCallback.mock.calls;
  expect([rewards.entites[0].num, rest]).toEqual([2, [10, 7]]);
  expect(events).toEqual(['UseBagItem', 'UseBagItem']);
});

it('a refused request changes nothing, and fetches the items if the client’s count was wrong', () => {
  line.receive(new UsePropBySortR_Bag_S2C(), { err: 7, ...given });
  expect(line.sent).toEqual([]);
  line.receive(new UsePropBySortR_Bag_S2C(), { err: 10006, ...given });
  expect(line.sent.map(([name]) => name)).toEqual(['GetPlayerItem']);
  expect([handled, events]).toEqual([[], []]);
});

it('tickets that only bring further tries are confirmed by a message, as there is no reward to show', () => {
  const toasts = vi.spyOn(PopMgr.Ins, 'show').mockReturnValue();
  const used = { code: 101, num: 500 };
  line.receive(new UsePropR_Bag_S2C(), given, [{ used }]);
  // Payments with vouchers are confirmed by what was bought.
  line.receive(new UsePropR_Bag_S2C(), { clientCost: 'cost' });
  expect(toasts).not.toHaveBeenCalled();
  line.receive(new UsePropR_Bag_S2C(), { clientCost: 'cost' }, [{ used }]);
  expect(toasts.mock.calls).toEqual([['已使用：crystal x500']]);
});
