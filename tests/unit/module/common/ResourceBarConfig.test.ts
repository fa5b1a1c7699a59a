import '#module/features';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ConstLO } from '#config/table/ConstLO';
import { EntranceTimeLO } from '#config/table/guide';
import { ItemLO } from '#config/table/items';
import { AgentConfig } from '#core/agent/AgentConfig';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { WalletModule } from '#framework/service/WalletModule';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { RESOURCE_BAR_WAY_CONFIG, RechargePage, recharge } from '#module/common/ResourceBarConfig';
import { setUpServices } from '#module/common/setUpServices';
import { logInAt } from '../../core/utils/time/wallClock';
import { FakeLine } from '../FakeLine';
import { fillTable } from './view/stage';

const [MONEY, ITEM] = [1, 3];
const [DIAMOND, GOLD, DEVOTE, FISH_GOLD] = [1, 2, 4, 21];
const [TICKET, SHOWN] = [30000116, 30000131];

fillTable(ItemLO, [{ id: TICKET, maxNum: 0 }]);
fillTable(ConstLO, [{ key: 'SeasonArenaChallengeCosts', constValue: `[[3,${TICKET},1]]` }]);
fillTable(EntranceTimeLO, [{ id: 500, timeConfig: '[[[10,0,0],[12,0,0]],[[20,0,0],[22,0,0]]]' }]);

beforeEach(() => {
  logInAt('2024-01-08 11:00');
  vi.spyOn(PopMgr.Ins, 'show').mockReturnValue();
  vi.spyOn(UIMgr.Ins, 'open').mockReturnValue();
  vi.spyOn(recharge, 'open').mockReturnValue();
  setUpServices();
});
afterEach(() => vi.restoreAllMocks());

const way = (type: number, code: number) => RESOURCE_BAR_WAY_CONFIG[type]?.[code];

it('entries are redrawn when their amounts change, until their listeners are removed', () => {
  const owner = {};
  const redraw = vi.fn();
  const change = () => {
    for (const code of [DIAMOND, GOLD, DEVOTE, FISH_GOLD]) {
      WalletModule.Ins.setCurrency(code, WalletModule.Ins.getCurrency(code) + 1);
    }
    BagModule.Ins.addItem({ code: SHOWN, num: 1 });
  };
  const ways = [
    way(MONEY, DIAMOND),
    way(MONEY, GOLD),
    way(MONEY, DEVOTE),
    way(MONEY, FISH_GOLD),
    way(ITEM, SHOWN),
  ];
  for (const each of ways) each?.addEvent(owner, redraw);
  change();
  expect(redraw).toHaveBeenCalledTimes(4);
  for (const each of ways) each?.removeEvent(owner, redraw);
  change();
  expect(redraw).toHaveBeenCalledTimes(4);
  expect([way(MONEY, FISH_GOLD)?.openWay, way(ITEM, SHOWN)?.openWay]).toEqual([undefined, undefined]);
});

it('diamonds lead to the recharge, unless the channel sells nothing', () => {
  const diamonds = way(MONEY, DIAMOND);
  expect(diamonds?.isOpen?.()).toBe(true);
  diamonds?.openWay?.();
  expect(recharge.open).toHaveBeenCalledWith(RechargePage.Diamonds);
  AgentConfig.Ins.checkConfig = { BlockRecharge: { [String(SDKMgr.Ins.sdk.getOsCode())]: 1 } };
  expect(diamonds?.isOpen?.()).toBe(false);
  diamonds?.openWay?.();
  expect([PopMgr.Ins.show, recharge.open].map((call) => vi.mocked(call).mock.calls.length)).toEqual([1, 1]);
});

it('arena tickets are bought in any number when their row has no maximum', () => {
  const line = new FakeLine();
  way(ITEM, TICKET)?.openWay?.();
  const [[, , data]] = vi.mocked(UIMgr.Ins.open).mock.calls as unknown as [
    [unknown, unknown, { maxNum: number; buyCB: (num: number) => void }],
  ];
  expect(data.maxNum).toBe(Number.MAX_SAFE_INTEGER);
  data.buyCB(3);
  expect(line.sent).toEqual([['BuyChallengeCount', { num: 3 }, [expect.anything()]]]);
  line.close();
});

it('arena tickets aren’t offered again until it is known what the last purchase has brought', () => {
  const line = new FakeLine();
  const open = vi.mocked(UIMgr.Ins.open);
  const offers = () => {
    open.mockClear();
    way(ITEM, TICKET)?.openWay?.();
    return open.mock.calls.map(([, , data]) => data as { buyCB: (num: number) => void });
  };
  offers()[0]?.buyCB(1);
  const states = [offers().length];
  line.close();
  states.push(offers().length);
  SocketMgr.Ins.unknownResults.clear();
  states.push(offers().length);
  expect(states).toEqual([0, 0, 1]);
});

it('a feature with opening hours is open only within them', () => {
  const isOpen = (feature: number) => UnlockMgr.Ins.getOpenInfo(feature).isOpen;
  expect([isOpen(500), isOpen(501)]).toEqual([true, true]);
  logInAt('2024-01-08 13:00');
  setUpServices();
  expect(isOpen(500)).toBe(false);
});
