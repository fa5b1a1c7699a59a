import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { LanguageType } from '#core/constant/LanguageType';
import { UILayerType } from '#framework/view/UIEnums';
import { allViewRefs } from '#framework/view/viewRef';
import { type RunningServer, type ServerOptions, startServer } from '#server/startServer';
import { readSettings } from '../../tools/settings/settings';
import { Player, type PlayerOptions } from './Player';
import { makeRepeatable, seededRandom, stopDate } from './repeatable';
import { sharedDevSite } from './sharedDevSite';

import.meta.glob('/src/module/*/views.ts', { eager: true });

/** Screens of the login. Opening them would start it again. */
const LOGIN_SCREENS = new Set(['LoginView', 'LoginEmptyView', 'SplashScreenView']);
const MAIN_LAYERS = [UILayerType.SideCover, UILayerType.FullScreen, UILayerType.Battle, UILayerType.Menu];
const everyScreen = allViewRefs()
  .map(({ name }) => name)
  .filter((name) => !LOGIN_SCREENS.has(name));
export const TIMEOUT = 180_000;
/** Number of players who open the screens at the same time. */
const PLAYERS = 3;
/** Chinese letters and punctuation. */
const CHINESE = /[\p{Script=Han}：，。、！？；（）【】《》「」％]/u;
/** Languages are called by their own names, for those who can't read the present one. */
const OWN_NAMES = ['中文'];

declare global {
  /** Opens and closes screens with their sample data. Only in developer builds. */
  const screens: { open(name: string): Promise<boolean>; close(name: string): void };
}

/**
 * Serves a developer build to players who own everything. Returns a function that logs one in, without drawing. Each has
 * a server of their own, where nothing depends on time, chance or other players.
 */
export function serveScreens(options: Partial<ServerOptions> = {}) {
  const servers: RunningServer[] = [];
  let data: string;
  let site: Partial<ServerOptions>;
  let resumeDate: () => void;

  beforeAll(async () => {
    data = await mkdtemp(join(tmpdir(), 'screens-'));
    site = await sharedDevSite();
    resumeDate = stopDate();
  }, TIMEOUT);
  afterAll(async () => {
    for (const server of servers) await server.close();
    resumeDate();
    await rm(data, { recursive: true, force: true });
  });

  return async (look: PlayerOptions, query = '') => {
    const own = { data: await mkdtemp(join(data, 'server-')), random: seededRandom() };
    const rich = { settings: readSettings(), rich: true, agentCode: 'test' };
    const server = await startServer({ ...rich, ...own, ...site, ...options });
    servers.push(server);
    const address = `http://127.0.0.1:${server.port}/${query}`;
    const repeatable = { ...look, draws: false, prepare: makeRepeatable };
    const player = await Player.visit(await Player.browser(), address, repeatable);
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
 * Runs in the page: opens a screen and advances the clock until its opening animations have ended. The clock then stands
 * still, as it does while anything is loading, so that the screen looks the same in each run. Returns whether it has
 * opened.
 */
export async function openAndFreeze(name: string): Promise<boolean> {
  const { clock, SocketMgr } = game;
  Object.assign(Math.random, { seed: 1 });
  const isLoading = async () =>
    (await loadingFiles()) + readingFiles + (SocketMgr?.Ins.pendingCount ?? 0) > 0;
  const pass = async () => {
    for (let calm = 0; calm < 2; calm = (await isLoading()) ? 0 : calm + 1) {
      await new Promise(requestAnimationFrame);
      await clock.advance(0);
    }
    await clock.advance(100);
    clock.takeOver(Date.now());
  };
  clock.takeOver(Date.now());
  let isOpen = undefined as boolean | undefined;
  void screens.open(name).then((answer) => {
    isOpen = answer;
  });
  while (isOpen === undefined) await pass();
  for (let steps = 0; steps < 6; steps++) await pass();
  return isOpen;
}

/** Runs in the page: hides the main screens while another one covers them, as no two fights on them look the same. */
function hideCovered(layers: readonly UILayerType[]): void {
  const views = game.UIMgr?.Ins;
  for (const type of layers) {
    const layer = views?.getLayer(type);
    if (layer) layer.opacity = views?.place.covers.length ? 0 : 255;
  }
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

  const open = async (player: Player, name: string, size: string) => {
    player.errors.length = 0;
    const isOpen = await player.run(openAndFreeze, name);
    await player.run(hideCovered, MAIN_LAYERS);
    const chinese = language === LanguageType.English ? await chineseTexts(player) : [];
    const isRedrawn = everyScreen.indexOf(name) % redrawn === 0;
    const changedPixels = isRedrawn ? await player.run(redrawAfterUnload) : 0;
    await player.savePicture(`screen-${name}-${size}`);
    await player.run((screen) => screens.close(screen), name);
    return { errors: [...player.errors], isOpen, chinese, changedPixels };
  };

  describe.each(sizes)('every screen opens without an error, at %i × %i', (width, height) => {
    // Each player always opens the same screens, as some change what others show.
    describe.concurrent.each([...Array(PLAYERS).keys()])('player %i', (turn) => {
      const names = everyScreen.filter((_, i) => i % PLAYERS === turn);
      let idle: Player | undefined;
      afterAll(() => idle?.leave());

      it.sequential.each(names)('%s', { timeout: TIMEOUT }, async (name) => {
        const player = idle ?? (await enter({ width, height, density }));
        // After a failure, the next screen gets a new player.
        idle = undefined;
        const seen = await open(player, name, `${width}x${height}`);
        idle = player;
        expect(seen.errors).toEqual([]);
        expect(seen.isOpen, 'the screen has opened').toBe(true);
        expect(seen.chinese, 'texts without a translation').toEqual([]);
        expect(seen.changedPixels, 'pixels that differ after its textures were loaded again').toBe(0);
      });
    });
  });
}
