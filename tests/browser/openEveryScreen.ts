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
 * Opens a screen while the page's clock is turned by hand, so that whatever moves is soon where it belongs, and stands
 * still there. Answers whether it has come.
 */
export async function openAtRest(name: string): Promise<boolean> {
  const { clock } = game;
  clock.takeOver(Date.now());
  const pass = async () => {
    // What is still loading needs frames of its own.
    await new Promise(requestAnimationFrame);
    await clock.advance(50);
  };
  let came = undefined as boolean | undefined;
  void screens.open(name).then((answer) => {
    came = answer;
  });
  while (came === undefined) await pass();
  for (let steps = 0; steps < 12; steps++) await pass();
  return came;
}

/**
 * Draws the page twice, and lets the graphics card forget everything in between, as it does with what nobody has seen
 * for a minute. Answers how many points of the picture have changed; the second one stays on the page.
 */
export function drawAnew(): number {
  const { renderer } = game.engine;
  if (!renderer) return -1;
  const { gl, gc } = renderer;
  const draw = () => {
    game.setDrawing(true);
    game.engine.draw();
    const { drawingBufferWidth: width, drawingBufferHeight: height } = gl;
    const pixels = new Uint32Array(width * height);
    gl.readPixels(0, 0, width, height, gl.RGBA, gl.UNSIGNED_BYTE, new Uint8Array(pixels.buffer));
    return pixels;
  };
  const before = draw();
  const patience = gc.maxUnusedTime;
  gc.maxUnusedTime = -1;
  gc.run();
  gc.maxUnusedTime = patience;
  const after = draw();
  game.setDrawing(false);
  let changed = 0;
  for (let i = 0; i < after.length; i++) if (after[i] !== before[i]) changed++;
  return changed;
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
      const came = await player.run(openAtRest, name);
      const changed = await player.run(drawAnew);
      await player.keep(`screen-${name}-${width}x${height}`);
      await player.run((screen) => screens.close(screen), name);
      idle.push(player);
      expect(player.errors).toEqual([]);
      expect(came, 'it came').toBe(true);
      expect(changed, 'what changes when its pictures are brought back').toBe(0);
    });
  });
}
