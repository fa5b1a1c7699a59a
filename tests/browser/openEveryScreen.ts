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
const PATIENCE = 180_000;

/** What the developers' build offers. */
declare const screens: { open(name: string): Promise<boolean>; close(name: string): void };

/** Opens each screen in the game of a player who has everything, and keeps its picture. */
export function openEveryScreen(...sizes: readonly [width: number, height: number][]): void {
  const names = allViewRefs().map(({ name }) => name);
  let server: RunningServer;
  let data: string;

  beforeAll(async () => {
    data = await mkdtemp(join(tmpdir(), 'screens-'));
    const site = await devSite(data);
    server = await startServer({ settings: readSettings(), data, rich: true, agentCode: 'test', ...site });
  }, PATIENCE);
  afterAll(async () => {
    await server.close();
    await rm(data, { recursive: true, force: true });
  });

  const enter = async (width: number, height: number) => {
    const address = `http://127.0.0.1:${server.port}/`;
    const player = await Player.visit(await Player.browser(), address, { width, height });
    await player.run(() => game.setDrawing(false));
    await player.page.waitForSelector('html[data-opened]', { state: 'attached', timeout: PATIENCE });
    return player;
  };

  describe.each(sizes)('every screen opens without an error, at %i × %i', (width, height) => {
    /** Whoever is done with a screen takes the next one. */
    const idle: Player[] = [];
    afterAll(() => Promise.all(idle.map((player) => player.leave())));

    const wanted = names.filter((name) => !ON_THE_WAY.has(name));
    it.concurrent.each(wanted)('%s', { timeout: PATIENCE }, async (name) => {
      const player = idle.pop() ?? (await enter(width, height));
      player.errors.length = 0;
      const came = await player.run((screen) => screens.open(screen), name);
      await player.run(() => game.setDrawing(true));
      await player.rest();
      await player.keep(`screen-${name}-${width}x${height}`);
      await player.run(() => game.setDrawing(false));
      await player.run((screen) => screens.close(screen), name);
      idle.push(player);
      expect(player.errors).toEqual([]);
      expect(came, 'it came').toBe(true);
    });
  });
}
