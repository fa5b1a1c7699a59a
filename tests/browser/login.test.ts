import type { Page, WebSocketRoute } from 'playwright-core';
import { afterEach, describe, expect, it } from 'vitest';
import { gameServers, Health, switches } from '#server/channel';
import { GAME, GameHost, TIMEOUT } from './GameHost';
import { WINDOWS } from './Player';

const AGREE = 'notice_board/btn_sure';

const host = new GameHost();
const defaults = { ...switches };

afterEach(() => {
  for (const name of Object.keys(switches)) delete (switches as Record<string, unknown>)[name];
  Object.assign(switches, defaults);
});

/** Runs in the page: marks it once the splash screen shows. From outside, a busy machine may look only after it has gone. */
function watchForSplash(): void {
  const timer = setInterval(() => {
    if (typeof game !== 'object' || !game.see('splashScreenView')?.shown) return;
    document.documentElement.dataset.splash = 'seen';
    clearInterval(timer);
  }, 20);
}

describe('into the game', () => {
  const withSplash = new GameHost({ agent: {} });

  it('a new player agrees to the terms and plays, in windows of all sizes', async () => {
    const player = await withSplash.open({ prepare: (page) => page.addInitScript(watchForSplash) });
    const inEachSize = async (place: string) => {
      const texts: string[] = [];
      for (const [width, height] of WINDOWS) {
        await player.page.setViewportSize({ width, height });
        await player.waitUntilStill();
        await player.savePicture(`${place}-${width}`);
        texts.push(...(await player.overflowingTexts()).map((text) => `${width}: ${text}`));
      }
      return texts;
    };
    await player.page.waitForSelector('html[data-splash]', { state: 'attached', timeout: TIMEOUT });
    await player.find(AGREE, TIMEOUT);
    await inEachSize('login-agreements');
    await player.tap(AGREE);
    expect((await player.find(GAME, TIMEOUT)).text).toMatch(/^冒险者/);
    await player.waitForText('10000');
    await player.waitForText('Lv.1');
    await player.page.waitForFunction(() => !game.see('loginView')?.shown);
    expect(await inEachSize('game')).toEqual([]);
  });

  it('a player who refuses the terms leaves the game', async () => {
    const player = await host.open();
    await player.tap('notice_board/btn_reject', TIMEOUT);
    await player.page.waitForURL('about:blank');
  });
});

describe('settings of the distribution channel', () => {
  it('with auto-login off the player chooses the server', async () => {
    switches.CloseAutoLogin = 1;
    const player = await host.open();
    await player.tap(AGREE, TIMEOUT);
    await player.tap('loginOptObj/Node_server', TIMEOUT);
    await player.waitForText('新服');
    await player.savePicture('login-servers');
    await player.tap('ServersSkin/btn_close');
    for (const [width, height] of WINDOWS) {
      await player.page.setViewportSize({ width, height });
      const controls = await Promise.all(
        ['gp_start', 'guide_btn'].map((name) => player.find(`loginOptObj/${name}`, TIMEOUT)),
      );
      const { y } = await player.find('loginView/advice');
      // Nothing covers the advice on healthy play.
      for (const control of controls) expect(control.y + control.height).toBeLessThanOrEqual(y);
      await player.savePicture(`login-manual-${width}`);
    }
    await player.tap('loginOptObj/gp_start', TIMEOUT);
    await player.find(GAME, TIMEOUT);
  });

  it('a server under maintenance says so, and lets players in afterwards', async () => {
    const storage = await host.storageOfVisitor();
    const servers = gameServers as unknown as { health: Health }[];
    const before = servers.map(({ health }) => health);
    for (const server of servers) server.health = Health.Maintained;
    const player = await host.open({ storage });
    await player.waitForText('正在维护', TIMEOUT);
    await player.savePicture('login-maintenance');
    servers.forEach((server, i) => {
      server.health = before[i] as Health;
    });
    await player.tap('MaintainedTipsDialogView/btn_confirm');
    await player.find(GAME, TIMEOUT);
  });

  it('a client that is too old is told to update', async () => {
    switches.PackageVerLimit = 2;
    const player = await host.open();
    await player.waitForText('检测到客户端版本更新', TIMEOUT);
    await player.savePicture('login-update');
  });
});

describe('in the game', () => {
  it('the client reconnects after a lost connection, and the player is the same after a reload', async () => {
    const lines: WebSocketRoute[] = [];
    const prepare = (page: Page) =>
      page.routeWebSocket(/\/game$/, (line) => {
        lines.push(line);
        line.connectToServer();
      });
    const player = await host.enter({ prepare });
    await player.page.waitForFunction(() => !game.see('loginView')?.shown);
    const name = await player.find(GAME);
    await lines.at(-1)?.close();
    await expect.poll(() => lines.length, { timeout: TIMEOUT }).toBe(2);
    await player.page.waitForFunction(() => !game.see('net_recontect')?.shown);
    await player.page.reload();
    await player.page.waitForSelector('html[data-ready]', { state: 'attached' });
    expect((await player.find(GAME, TIMEOUT)).text).toBe(name.text);
  });

  it('a login on another device ends this one, with a message', async () => {
    const first = await host.enter();
    await first.page.waitForFunction(() => !game.see('loginView')?.shown);
    const storage = await first.page.context().storageState();
    const second = await host.open({ storage });
    await second.find(GAME, TIMEOUT);
    await first.waitForText('返回登录', TIMEOUT);
    await first.savePicture('login-elsewhere');
  });
});
