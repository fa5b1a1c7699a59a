import '#core/sdk/SDKMgr';
import { afterEach, expect, it, vi } from 'vitest';
import { AgentConfig } from '#core/agent/AgentConfig';
import { hostPage } from '#core/agent/HostAgent';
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
