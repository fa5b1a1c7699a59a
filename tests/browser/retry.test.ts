import type { Page } from 'playwright-core';
import { beforeAll, describe, expect, it } from 'vitest';
import { canRestart, LoginStageType } from '#core/agent/LoginStageType';
import { LoadingProcessTips } from '#core/constant/texts';
import type { LoginMgr } from '#module/login/LoginMgr';
import { GAME, GameHost, TIMEOUT } from './GameHost';
import type { PlayerOptions } from './Player';

const LOGIN = 'loginView';

const host = new GameHost();
/** What the browser of a returning player has stored. */
let storage: PlayerOptions['storage'];

beforeAll(async () => {
  storage = await host.storageOfVisitor();
});

describe('the login names what has failed, and a tap tries again, twice in a row', () => {
  /** Requests that fail, with the messages that the player sees. */
  const failures: readonly [what: string, request: string | RegExp, words: string][] = [
    ['version information', /get_versionInfoApi/, '获取版本信息失败'],
    ['first tables', /preload_config/, '加载前置配置失败'],
    ['account service', /action=login/, '获取服务器失败'],
    ['main tables', /resources\/config\/config/, '加载配置失败'],
  ];

  it.each(failures)('%s', async (_what, request, words) => {
    const player = await host.open({
      storage,
      prepare: (page) => page.route(request, (route) => route.abort()),
    });
    await player.waitForText(words, 3 * TIMEOUT);
    await player.tap(LOGIN);
    await player.page.waitForTimeout(300);
    await player.waitForText(words, 3 * TIMEOUT);
    await player.page.unroute(request);
    await player.tap(LOGIN);
    await player.find(GAME, TIMEOUT);
  });

  const lines: readonly [what: string, address: RegExp, words: string][] = [
    ['login server', /:\d+\/$/, '连接登录服'],
    ['game server', /\/game$/, '连接游戏'],
  ];

  it.each(lines)('%s', async (_what, address, words) => {
    let isDown = true;
    const prepare = (page: Page) =>
      page.routeWebSocket(address, (line) => {
        if (isDown) line.close();
        else line.connectToServer();
      });
    const player = await host.open({ storage, prepare });
    await player.waitForText(words, 3 * TIMEOUT);
    await player.waitForText('点击重试', 3 * TIMEOUT);
    await player.tap(LOGIN);
    await player.page.waitForTimeout(300);
    await player.waitForText('点击重试', 3 * TIMEOUT);
    isDown = false;
    await player.tap(LOGIN);
    await player.find(GAME, TIMEOUT);
  });
});

it('a tap starts the login again after every kind of failure', async () => {
  const request = /get_versionInfoApi/;
  const prepare = (page: Page) => page.route(request, (route) => route.abort());
  const player = await host.open({ storage, prepare });
  const first = LoadingProcessTips[LoginStageType.LoadAgentConfigFaild]?.tips ?? '';
  const failures = Object.values(LoginStageType)
    .filter((stage) => typeof stage === 'number')
    .filter(canRestart);
  expect(failures).toHaveLength(18);
  for (const stage of failures) {
    await player.waitForText(first, TIMEOUT);
    await player.run((failure) => {
      const { LoginMgr: login } = game as unknown as { LoginMgr: typeof LoginMgr };
      login.Ins.loginStageType = failure;
    }, stage);
    await player.waitForText(LoadingProcessTips[stage]?.tips ?? first);
    await player.tap(LOGIN);
    // The new login fails again at the blocked request.
    await player.page.waitForTimeout(100);
  }
  await player.waitForText(first, TIMEOUT);
  await player.page.unroute(request);
  await player.tap(LOGIN);
  await player.find(GAME, TIMEOUT);
});

it('a page that was left open loads the newer release once one of its files is gone', async () => {
  const player = await host.open({ storage, hears: false });
  await player.find(GAME, TIMEOUT);
  const openHeroes = () =>
    player.run(() => {
      game.UIMgr?.Ins.open('HeroMainView', 1);
    });
  const script = /HeroMainView-[^/]*\.js/;
  await player.page.route(script, (route) => route.fulfill({ status: 404 }));
  await player.run(() => {
    document.documentElement.dataset.release = 'the-last-one';
  });
  const reload = player.page.waitForEvent('load', { timeout: TIMEOUT });
  await openHeroes();
  await reload;
  await player.page.unroute(script);
  await player.page.waitForSelector('html[data-ready]', { state: 'attached', timeout: TIMEOUT });
  await player.find(GAME, TIMEOUT);
  await openHeroes();
  await player.find('heroMainView', TIMEOUT);
});
