import '#core/sdk/SDKMgr';
import { afterEach, expect, it, vi } from 'vitest';
import { Account } from '#core/agent/Account';
import { AgentConfig } from '#core/agent/AgentConfig';
import { AgentEventType } from '#core/agent/AgentEventType';
import { hostPage } from '#core/agent/HostAgent';
import { HttpMgr } from '#extension/http/HttpMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { publishForDebug } from '#module/common/publishForDebug';
import { LogMgr } from '#runtime/LogMgr';
import { forgetSingles } from '#runtime/single';

afterEach(() => {
  hostPage.agent = undefined;
  hostPage.remoAgent = undefined;
  Reflect.deleteProperty(globalThis, 'UIMgr');
  vi.restoreAllMocks();
});

it("the main objects are available in the browser's console if the channel's configuration allows it", async () => {
  forgetSingles();
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  hostPage.agent = { HttpSerever: 'http://a/game_api' };
  hostPage.remoAgent = { data: { checkConfig: ['DebugOpen:1'] } };
  AgentConfig.Ins.publishForDebug = publishForDebug;
  AgentConfig.Ins.init();
  await vi.waitFor(() => expect(Reflect.get(globalThis, 'UIMgr')).toBe(UIMgr.Ins), 5000);
});

it('a slow reply about the version doesn’t begin a second login after the player has started it again', () => {
  forgetSingles();
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  hostPage.agent = { HttpSerever: 'http://a/game_api' };
  const replies: (() => void)[] = [];
  vi.spyOn(HttpMgr.Ins, 'get').mockImplementation((_host, done) => {
    replies.push(() => done?.(undefined, '{"data":{"JSVer":"1"}}'));
  });
  const onReady = vi.fn();
  Account.Ins.addListener(AgentEventType.AgentConfigAllLoadDone, onReady);
  for (let starts = 0; starts < 2; starts++) AgentConfig.Ins.init();
  for (const reply of replies) reply();
  expect(onReady).toHaveBeenCalledOnce();
});

it('a version that the host has already fetched serves each start of the login, unless it is damaged', () => {
  forgetSingles();
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  hostPage.agent = { HttpSerever: 'http://a/game_api' };
  const ask = vi.spyOn(HttpMgr.Ins, 'get').mockReturnValue();
  const onReady = vi.fn();
  Account.Ins.addListener(AgentEventType.AgentConfigAllLoadDone, onReady);
  hostPage.remoAgent = '{"data":{"JSVer":"1"}}';
  for (let starts = 0; starts < 2; starts++) AgentConfig.Ins.init();
  expect([onReady.mock.calls.length, ask.mock.calls.length]).toEqual([2, 0]);
  hostPage.remoAgent = '{"data":';
  AgentConfig.Ins.init();
  expect([onReady.mock.calls.length, ask.mock.calls.length]).toEqual([2, 1]);
});
