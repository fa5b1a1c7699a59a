import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { allViewRefs } from '#framework/view/viewRef';
import { type RunningServer, type ServerOptions, startServer } from '#server/startServer';
import { devSite } from '../../tools/run/devSite';
import { readSettings } from '../../tools/settings/settings';
import { Player } from './Player';

import.meta.glob('/src/module/*/views.ts', { eager: true });

/** The login shows these by itself on the way in, and would begin anew with them. */
const ON_THE_WAY = new Set(['LoginView', 'LoginEmptyView', 'SplashScreenView']);
export const everyScreen = allViewRefs()
  .map(({ name }) => name)
  .filter((name) => !ON_THE_WAY.has(name));
export const PATIENCE = 180_000;

declare global {
  /** What the developers' build offers. */
  const screens: { open(name: string): Promise<boolean>; close(name: string): void };
}

/** Serves the developers' build to players who have everything; answers how one of them comes in. He draws nothing. */
export function serveScreens(options: Partial<ServerOptions> = {}) {
  let server: RunningServer;
  let data: string;

  beforeAll(async () => {
    data = await mkdtemp(join(tmpdir(), 'screens-'));
    const site = await devSite(data);
    const rich = { settings: readSettings(), data, rich: true, agentCode: 'test' };
    server = await startServer({ ...rich, ...site, ...options });
  }, PATIENCE);
  afterAll(async () => {
    await server.close();
    await rm(data, { recursive: true, force: true });
  });

  return async (width: number, height: number, query = '') => {
    const address = `http://127.0.0.1:${server.port}/${query}`;
    const player = await Player.visit(await Player.browser(), address, { width, height });
    await untilInside(player);
    return player;
  };
}

/** Waits until the game's own screens are there, also after the page has begun anew. */
export async function untilInside(player: Player): Promise<void> {
  await player.page.waitForSelector('html[data-ready]', { state: 'attached', timeout: PATIENCE });
  await player.run(() => game.setDrawing(false));
  await player.page.waitForSelector('html[data-opened]', { state: 'attached', timeout: PATIENCE });
}

/**
 * Draws the page twice, and lets the graphics card forget everything in between, as it does with what nobody has seen
 * for a minute. Answers how many values of the picture have changed.
 */
function drawAnew(): number {
  const { renderer } = game.engine;
  if (!renderer) return -1;
  const { gl, gc } = renderer;
  const draw = () => {
    game.setDrawing(true);
    game.engine.draw();
    const pixels = new Uint8Array(gl.drawingBufferWidth * gl.drawingBufferHeight * 4);
    gl.readPixels(0, 0, gl.drawingBufferWidth, gl.drawingBufferHeight, gl.RGBA, gl.UNSIGNED_BYTE, pixels);
    return pixels;
  };
  const before = draw();
  const patience = gc.maxUnusedTime;
  gc.maxUnusedTime = -1;
  gc.run();
  gc.maxUnusedTime = patience;
  return draw().reduce((sum, value, i) => sum + Number(value !== before[i]), 0);
}

/** Opens each screen in the game of a player who has everything, and keeps its picture. */
export function openEveryScreen(...sizes: readonly [width: number, height: number][]): void {
  const enter = serveScreens();

  describe.each(sizes)('every screen opens without an error, at %i × %i', (width, height) => {
    /** Whoever is done with a screen takes the next one. */
    const idle: Player[] = [];
    afterAll(() => Promise.all(idle.map((player) => player.leave())));

    it.concurrent.each(everyScreen)('%s', { timeout: PATIENCE }, async (name) => {
      const player = idle.pop() ?? (await enter(width, height));
      player.errors.length = 0;
      const came = await player.run((screen) => screens.open(screen), name);
      await player.run(() => game.setDrawing(true));
      await player.rest(600);
      await player.keep(`screen-${name}-${width}x${height}`);
      const changed = await player.run(drawAnew);
      await player.run(() => game.setDrawing(false));
      await player.run((screen) => screens.close(screen), name);
      idle.push(player);
      expect(player.errors).toEqual([]);
      expect(came, 'it came').toBe(true);
      expect(changed, 'what changes when its pictures are brought back').toBe(0);
    });
  });
}
