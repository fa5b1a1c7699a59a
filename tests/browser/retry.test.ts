import type { Page } from 'playwright-core';
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { canRestart, LoginStageType } from '#core/agent/LoginStageType';
import { LoadingProcessTips } from '#core/constant/texts';
import type { LoginMgr } from '#module/login/LoginMgr';
import { GAME, GameHost, PATIENCE } from './GameHost';

const LOGIN = 'loginView';

let host: GameHost;

beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());

describe('a failure names itself, and a tap tries again, twice in a row', () => {
  /** What breaks, and what the player reads then. */
  const failures: readonly [what: string, request: string | RegExp, words: string][] = [
    ['version information', /get_versionInfoApi/, '获取版本信息失败'],
    ['first tables', /preload_config/, '加载前置配置失败'],
    ['account service', /action=login/, '获取服务器失败'],
    ['main tables', /resources\/config\/config/, '加载配置失败'],
  ];

  it.each(failures)('%s', async (_what, request, words) => {
    const storage = await host.visitor();
    const player = await host.open({
      storage,
      prepare: (page) => page.route(request, (route) => route.abort()),
    });
    await player.read(words, 3 * PATIENCE);
    await player.tap(LOGIN);
    await player.page.waitForTimeout(300);
    await player.read(words, 3 * PATIENCE);
    await player.page.unroute(request);
    await player.tap(LOGIN);
    await player.find(GAME, PATIENCE);
    await player.leave();
  });

  const lines: readonly [what: string, address: RegExp, words: string][] = [
    ['login server', /:\d+\/$/, '连接登录服'],
    ['game server', /\/game$/, '连接游戏'],
  ];

  it.each(lines)('%s', async (_what, address, words) => {
    const storage = await host.visitor();
    let isDown = true;
    const prepare = (page: Page) =>
      page.routeWebSocket(address, (line) => {
        if (isDown) line.close();
        else line.connectToServer();
      });
    const player = await host.open({ storage, prepare });
    await player.read(words, 3 * PATIENCE);
    await player.read('点击重试', 3 * PATIENCE);
    await player.tap(LOGIN);
    await player.page.waitForTimeout(300);
    await player.read('点击重试', 3 * PATIENCE);
    isDown = false;
    await player.tap(LOGIN);
    await player.find(GAME, PATIENCE);
    await player.leave();
  });
});

it('a tap begins anew after every failure there is', async () => {
  const storage = await host.visitor();
  const request = /get_versionInfoApi/;
  const prepare = (page: Page) => page.route(request, (route) => route.abort());
  const player = await host.open({ storage, prepare });
  const first = LoadingProcessTips[LoginStageType.LoadAgentConfigFaild]?.tips ?? '';
  const failures = Object.values(LoginStageType)
    .filter((stage) => typeof stage === 'number')
    .filter(canRestart);
  expect(failures).toHaveLength(18);
  for (const stage of failures) {
    await player.read(first, PATIENCE);
    await player.run((failure) => {
      const { LoginMgr: login } = game as unknown as { LoginMgr: typeof LoginMgr };
      login.Ins.loginStageType = failure;
    }, stage);
    await player.read(LoadingProcessTips[stage]?.tips ?? first);
    await player.tap(LOGIN);
    // The failure that is really there comes back.
    await player.page.waitForTimeout(100);
  }
  await player.read(first, PATIENCE);
  await player.page.unroute(request);
  await player.tap(LOGIN);
  await player.find(GAME, PATIENCE);
  await player.leave();
});
