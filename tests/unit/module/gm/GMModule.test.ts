import '#module/features';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AgentConfig } from '#core/agent/AgentConfig';
import { PerformType } from '#core/constant/ClientEnum';
import { GameMgr } from '#core/manager/GameMgr';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { engine } from '#engine/Engine';
import { storage } from '#engine/host/storage';
import { PopMgr } from '#framework/view/PopMgr';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { GMCustomCommand } from '#module/gm/GMCustomCommand';
import { GMModule } from '#module/gm/GMModule';
import { runCommand } from '#module/gm/runCommand';
import { Protocol } from '#proxy/define/Protocol';
import { AddFriend_Friend_C2S } from '#proxy/proto/FriendProto';
import * as TestProto from '#proxy/proto/TestProto';
import { FriendProxy } from '#proxy/proxy/FriendProxy';
import { TestProxy } from '#proxy/proxy/TestProxy';
import { forgetSingles } from '#runtime/single';
import { muteLog } from '../../muteLog';
import { FakeLine } from '../FakeLine';

let line: FakeLine;
let gm: GMModule;

beforeEach(() => {
  forgetSingles();
  muteLog();
  vi.spyOn(PopMgr.Ins, 'show').mockReturnValue();
  line = new FakeLine();
  gm = GMModule.Ins;
});
afterEach(() => {
  engine.speed = 1;
  vi.restoreAllMocks();
});

/** Answers the last command. */
const answer = (values: object) => {
  const [, , args] = line.sent.at(-1) ?? [];
  line.receive(new TestProto.MakeTestOperR_Test_S2C(), values, args);
};

it.each([
  ['test', undefined, true],
  ['test', 0, 0],
  ['other', 1, 1],
  ['other', undefined, false],
])('on channel "%s" with the switch set to %s, checkOpen returns %s', (channel, value, expected) => {
  AgentConfig.Ins.AGENT_CODE = channel;
  AgentConfig.Ins.checkConfig = value === undefined ? {} : { [PerformType[PerformType.OpenGM]]: value };
  SDKMgr.Ins.clearCache();
  expect(gm.checkOpen()).toBe(expected);
});

it('saved inputs are restored for the same player only', () => {
  vi.spyOn(storage, 'getItem').mockImplementation((key) => savedTexts.get(key));
  vi.spyOn(storage, 'setItem').mockImplementation((key, text) => Boolean(savedTexts.set(key, text)));
  const savedTexts = new Map<string, string>();
  const enter = (player: string) => {
    UserCacheMgr.Ins.login(player);
    gm.loadCacheData();
    return gm.getCommandCache('addExp', '增加经验', 1);
  };
  expect(enter('7')).toBe('');
  gm.setCommandCache('addExp', '增加经验', 1, '500');
  expect(enter('7')).toBe('');
  gm.setCommandCache('addExp', '增加经验', 1, '500');
  gm.saveCacheData();
  expect([enter('8'), enter('7')]).toEqual(['', '500']);
});

it('sends any message by its name after the server has returned its ids', () => {
  gm.send('friend', 'AddFriend', { friendId: 5 });
  const [name, message] = line.sent[0];
  expect([name, message]).toEqual([
    'MakeTestOper',
    { cmd: 'getPackageAndOperId', extra: '{"cmd":"AddFriend","module":"friend"}' },
  ]);
  for (const retExtra of ['', 'no JSON', '{"id1":6}', '{"id1":6,"id2":9999}']) answer({ retExtra });
  expect(line.sent).toHaveLength(1);
  const id1 = FriendProxy.Ins.module;
  const id2 = Protocol.infoOf(AddFriend_Friend_C2S).cmd;
  answer({ retExtra: JSON.stringify({ id1, id2 }) });
  expect(line.sent[1]).toMatchObject(['AddFriend', { friendId: 5 }, []]);
});

it('applies rewards and costs from every reply', () => {
  const handle = vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost').mockReturnValue();
  TestProxy.Ins.UpHeroMaxRequest([]);
  line.receive(new TestProto.addHeroNewR_Test_S2C(), { clientReward: 'hero' });
  line.receive(new TestProto.EquipCostsTestR_Test_S2C(), { clientCost: 'cost' });
  line.receive(new TestProto.UpHeroMaxR_Test_S2C());
  expect(handle.mock.calls).toEqual([
    ['hero', undefined],
    [undefined, 'cost'],
  ]);
});

it.each(['0', '-2', '', 'fast', 'Infinity'])('refuses the speed "%s"', (text) => {
  GMCustomCommand.setSpeed([text]);
  expect([engine.speed, vi.mocked(PopMgr.Ins.show).mock.calls.length]).toEqual([1, 1]);
});

it.each([
  [
    '1',
    '[[1,100],[2,7]]',
    [
      [1, 100],
      [2, 7],
    ],
    0,
  ],
  ['1', '', [], 0],
  ['0', '[[1,100]]', undefined, 0],
  ['1', '[[1,100]', undefined, 1],
  ['1', '{"1":100}', undefined, 1],
])('sends attributes for position %s, "%s"', (pos, text, sent, toasts) => {
  GMCustomCommand.addAttr([pos, text]);
  const [message] = line.sent.map(([, message]) => message as { attrs: Iterable<unknown> });
  expect(message && [...message.attrs]).toEqual(sent);
  expect(PopMgr.Ins.show).toHaveBeenCalledTimes(toasts);
});

it('sets the clock only if the reply is a time', () => {
  const setTime = vi.spyOn(GameMgr.Ins, 'updateTimeDValue').mockReturnValue();
  for (const retExtra of ['', 'fail', 'tomorrow', '1700000000']) {
    GMCustomCommand.serverCrossDay([]);
    answer({ retExtra });
  }
  expect(setTime.mock.calls).toEqual([[1_700_000_000]]);
});

it('a command fills its template with the inputs, or runs its own function', () => {
  const template = '{"rewards": "[[3, ${0}, ${1}]]"}';
  runCommand({ caption: 'items', template }, ['30000001', '5']);
  expect(line.sent[0][1]).toEqual({ cmd: 'AddRewards', extra: '{"rewards": "[[3, 30000001, 5]]"}' });
  const runOwn = vi.fn();
  runCommand({ caption: 'own', name: 'setSpeed', run: runOwn }, ['7']);
  expect([runOwn.mock.calls, engine.speed]).toEqual([[[['7']]], 1]);
});
