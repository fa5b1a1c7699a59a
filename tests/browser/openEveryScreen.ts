import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { LanguageType } from '#core/constant/LanguageType';
import { allViewRefs } from '#framework/view/viewRef';
import { type RunningServer, type ServerOptions, startServer } from '#server/startServer';
import { devSite } from '../../tools/run/devSite';
import { readSettings } from '../../tools/settings/settings';
import { Player, type PlayerOptions } from './Player';

import.meta.glob('/src/module/*/views.ts', { eager: true });

/** Screens of the login. Opening them would start it again. */
const LOGIN_SCREENS = new Set(['LoginView', 'LoginEmptyView', 'SplashScreenView']);
const everyScreen = allViewRefs()
  .map(({ name }) => name)
  .filter((name) => !LOGIN_SCREENS.has(name));
export const TIMEOUT = 180_000;
/** Chinese letters and punctuation. */
const CHINESE = /[\p{Script=Han}：，。、！？；（）【】《》「」％]/u;
/** Languages are called by their own names, for those who can't read the present one. */
const OWN_NAMES = ['中文'];

declare global {
  /** Opens and closes screens with their sample data. Only in developer builds. */
  const screens: { open(name: string): Promise<boolean>; close(name: string): void };
}

/** Serves a developer build to players who own everything. Returns a function that logs one in, without drawing. */
export function serveScreens(options: Partial<ServerOptions> = {}) {
  let server: RunningServer;
  let data: string;

  beforeAll(async () => {
    data = await mkdtemp(join(tmpdir(), 'screens-'));
    const site = await devSite(data);
    const rich = { settings: readSettings(), data, rich: true, agentCode: 'test' };
    server = await startServer({ ...rich, ...site, ...options });
  }, TIMEOUT);
  afterAll(async () => {
    await server.close();
    await rm(data, { recursive: true, force: true });
  });

  return async (options: PlayerOptions, query = '') => {
    const address = `http://127.0.0.1:${server.port}/${query}`;
    const player = await Player.visit(await Player.browser(), address, { ...options, draws: false });
    await waitUntilInGame(player);
    return player;
  };
}

/** The Chinese texts that show. */
export async function chineseTexts(player: Player): Promise<string[]> {
  const texts = (await player.texts()).map(({ text }) => text);
  return texts.filter((text) => CHINESE.test(text) && !OWN_NAMES.includes(text));
}

/** Waits until the player is in the game, also after a reload of the page. */
export async function waitUntilInGame(player: Player): Promise<void> {
  await player.page.waitForSelector('html[data-ready]', { state: 'attached', timeout: TIMEOUT });
  await player.page.waitForSelector('html[data-opened]', { state: 'attached', timeout: TIMEOUT });
}

/**
 * Runs in the page: opens a screen and advances the clock until its data have arrived and its opening animations have
 * ended. The clock then stands still. Returns whether the screen has opened.
 */
export async function openAndFreeze(name: string): Promise<boolean> {
  const { clock } = game;
  clock.takeOver(Date.now());
  const pass = async () => {
    // Loading needs real frames.
    await new Promise(requestAnimationFrame);
    await clock.advance(50);
  };
  let isOpen = undefined as boolean | undefined;
  void screens.open(name).then(async (answer) => {
    await game.answers();
    isOpen = answer;
  });
  while (isOpen === undefined) await pass();
  for (let steps = 0; steps < 12; steps++) await pass();
  return isOpen;
}

/**
 * Runs in the page: draws it twice, and removes all textures from the graphics memory in between, as the renderer does
 * with textures that were unused for a minute. Returns the number of pixels that differ.
 */
export function redrawAfterUnload(): number {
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
  const { maxUnusedTime } = gc;
  gc.maxUnusedTime = -1;
  gc.run();
  gc.maxUnusedTime = maxUnusedTime;
  const after = draw();
  game.setDrawing(false);
  let changed = 0;
  for (let i = 0; i < after.length; i++) if (after[i] !== before[i]) changed++;
  return changed;
}

/**
 * Tests that each screen opens without errors for a player who owns everything, and saves its picture. In English, no
 * Chinese text may be left. With `redrawn` 10, only every tenth screen is drawn again after its textures were unloaded,
 * as this takes longer than the rest of the test. With `density` 0.5, pictures are half as wide, and drawn in a third of
 * the time.
 */
export function openEveryScreen(
  sizes: readonly (readonly [width: number, height: number])[],
  { language = LanguageType.Chinese, redrawn = 1, density = 1 } = {},
): void {
  const enter = serveScreens({ language });

  describe.each(sizes)('every screen opens without an error, at %i × %i', (width, height) => {
    /** Players whose last screen is done. They are reused for the next screens. */
    const idle: Player[] = [];
    afterAll(() => Promise.all(idle.map((player) => player.leave())));

    it.concurrent.each(everyScreen)('%s', { timeout: TIMEOUT }, async (name) => {
      const player = idle.pop() ?? (await enter({ width, height, density }));
      player.errors.length = 0;
      const isOpen = await player.run(openAndFreeze, name);
      const chinese = language === LanguageType.English ? await chineseTexts(player) : [];
      const isRedrawn = everyScreen.indexOf(name) % redrawn === 0;
      const changedPixels = isRedrawn ? await player.run(redrawAfterUnload) : 0;
      await player.savePicture(`screen-${name}-${width}x${height}`);
      await player.run((screen) => screens.close(screen), name);
      idle.push(player);
      expect(player.errors).toEqual([]);
      expect(isOpen, 'the screen has opened').toBe(true);
      expect(chinese, 'texts without a translation').toEqual([]);
      expect(changedPixels, 'pixels that differ after its textures were loaded again').toBe(0);
    });
  });
}
