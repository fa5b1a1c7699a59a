import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { allViewRefs } from '#framework/view/viewRef';
import { type RunningServer, startServer } from '#server/startServer';
import { devSite } from '../../tools/run/devSite';
import { readSettings } from '../../tools/settings/settings';
import { Player } from './Player';

import.meta.glob('/src/module/*/views.ts', { eager: true });

/** The login shows these by itself on the way in, and would begin anew with them. */
const ON_THE_WAY = new Set(['LoginView', 'LoginEmptyView', 'SplashScreenView']);
const PATIENCE = 120_000;

/** What the developers' build offers. */
declare const screens: { open(name: string): Promise<boolean>; close(name: string): void };

/** Opens each screen in the game of a player who has everything, and keeps its picture. */
export function openEveryScreen(width: number, height: number): void {
  const size = `${width}x${height}`;
  let server: RunningServer;
  let data: string;
  const idle: Promise<Player>[] = [];

  const enter = async () => {
    const address = `http://127.0.0.1:${server.port}/`;
    const player = await Player.visit(await Player.browser(), address, { width, height });
    await player.run(() => game.setDrawing(false));
    await player.page.waitForSelector('html[data-opened]', { state: 'attached', timeout: PATIENCE });
    return player;
  };

  describe.concurrent(`every screen opens without an error, at ${size}`, () => {
    beforeAll(async () => {
      data = await mkdtemp(join(tmpdir(), 'screens-'));
      const site = await devSite(data);
      server = await startServer({ settings: readSettings(), data, rich: true, agentCode: 'test', ...site });
    }, PATIENCE);
    afterAll(async () => {
      for (const player of idle) await (await player).leave();
      await server.close();
      await rm(data, { recursive: true, force: true });
    });

    const names = allViewRefs().map(({ name }) => name);
    it.each(names.filter((name) => !ON_THE_WAY.has(name)))('%s', { timeout: PATIENCE }, async (name) => {
      const player = await (idle.pop() ?? enter());
      player.errors.length = 0;
      const came = await player.run((screen) => screens.open(screen), name);
      await player.run(() => game.setDrawing(true));
      await player.rest();
      await player.keep(`screen-${name}-${size}`);
      await player.run(() => game.setDrawing(false));
      await player.run((screen) => screens.close(screen), name);
      idle.push(Promise.resolve(player));
      expect(player.errors).toEqual([]);
      expect(came, 'it came').toBe(true);
    });
  });
}
