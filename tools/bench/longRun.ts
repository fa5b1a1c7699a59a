/** Measures a game that stays open for long: the memory of its pictures, and how often it wakes the processor. */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Browser } from 'playwright-core';
import { startServer } from '#server/startServer';
import { Player } from '#tests/browser/Player';
import { devSite } from '../run/devSite';
import { makeSettings } from '../settings/settings';
import { type Ratio, ratioOf } from './compare';

/** Global of the developers' build. */
declare const screens: { names(): string[]; open(name: string): Promise<boolean>; close(name: string): void };
/** Callbacks since the page was opened, counted by `countCalls`. */
declare const calls: { count: number };

const SCREENS = 60;
const LIMITS = { megabytes: 80, callbacks: 20 };
/** Screens that are part of the login, which would start again with them. */
const EXCLUDED_SCREENS = /Login|Splash|PowerSave/;
const START_TIMEOUT = 180_000;
const SETTLE_TIME = 4000;
const IDLE_SECONDS = 5;

/** Injected before the page's own scripts: counts the calls of timers and animation frames. */
function countCalls(): void {
  const counted = { count: 0 };
  const count =
    (call: unknown) =>
    (...values: unknown[]) => {
      counted.count++;
      return (call as (...values: unknown[]) => unknown)(...values);
    };
  const { setTimeout: later, setInterval: each, requestAnimationFrame: frame } = globalThis;
  Object.assign(globalThis, {
    calls: counted,
    setTimeout: (call: unknown, ms: number) => later(count(call), ms),
    setInterval: (call: unknown, ms: number) => each(count(call), ms),
    requestAnimationFrame: (call: unknown) => frame(count(call)),
  });
}

/** The average growth per second of a counter while the game is idle. */
async function growthPerSecond(player: Player, read: () => number): Promise<number> {
  await player.page.waitForTimeout(SETTLE_TIME);
  const before = await player.run(read);
  await player.page.waitForTimeout(IDLE_SECONDS * 1000);
  return ((await player.run(read)) - before) / IDLE_SECONDS;
}

/** Megabytes of decoded pictures in the page's memory. */
async function pictureMemory(player: Player): Promise<number> {
  const session = await player.page.context().newCDPSession(player.page);
  await session.send('HeapProfiler.collectGarbage');
  const { result } = await session.send('Runtime.evaluate', { expression: 'ImageBitmap.prototype' });
  const { objects } = await session.send('Runtime.queryObjects', {
    prototypeObjectId: result.objectId ?? '',
  });
  const sum = await session.send('Runtime.callFunctionOn', {
    objectId: objects.objectId,
    functionDeclaration:
      'function () { return this.reduce((sum, { width, height }) => sum + width * height * 4, 0); }',
    returnByValue: true,
  });
  await session.detach();
  return (sum.result.value as number) / 1e6;
}

async function openMany(player: Player): Promise<void> {
  const names = (await player.run(() => screens.names())).filter((name) => !EXCLUDED_SCREENS.test(name));
  // Spread evenly over the list.
  const selection = names.filter(
    (_, i) => Math.floor((i * SCREENS) / names.length) !== Math.floor(((i - 1) * SCREENS) / names.length),
  );
  for (const name of selection) {
    await player.run((screen) => screens.open(screen), name);
    await player.page.waitForTimeout(100);
    await player.run((screen) => screens.close(screen), name);
  }
}

/** Hides the page for a little more than a minute, as another app would. */
async function goAway(player: Player): Promise<void> {
  await player.run(() => {
    Object.defineProperty(document, 'visibilityState', { value: 'hidden', configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  });
  await player.page.waitForTimeout(65_000);
}

export async function benchLongRun(browser: Browser): Promise<Ratio[]> {
  const data = mkdtempSync(join(tmpdir(), 'bench-'));
  const settings = makeSettings();
  const server = await startServer({
    settings,
    data,
    rich: true,
    agentCode: 'test',
    ...(await devSite(data)),
  });
  try {
    const player = await Player.visit(browser, `http://127.0.0.1:${server.port}/`, {
      width: 180,
      height: 320,
      prepare: (page) => page.addInitScript(countCalls),
    });
    await player.page.waitForSelector('html[data-opened]', { state: 'attached', timeout: START_TIMEOUT });
    await player.run(() => screens.open('HeroBagView'));
    const behind = await growthPerSecond(player, () => game.engine.draws);
    await player.run(() => screens.close('HeroBagView'));
    await player.run(() => screens.open('PowerSaveDescView'));
    const callbacks = await growthPerSecond(player, () => calls.count);
    await player.run(() => screens.close('PowerSaveDescView'));
    await openMany(player);
    const open = await pictureMemory(player);
    await goAway(player);
    const away = await pictureMemory(player);
    await player.leave();
    return [
      ratioOf(`long run: pictures a second behind an opaque screen / 1`, behind, 1),
      ratioOf(
        `long run: callbacks a second in power save / ${LIMITS.callbacks}`,
        callbacks,
        LIMITS.callbacks,
      ),
      ratioOf(
        `long run: MB of pictures after ${SCREENS} screens (${open.toFixed()}) and a minute away / ${LIMITS.megabytes}`,
        away,
        LIMITS.megabytes,
      ),
    ];
  } finally {
    await server.close();
    rmSync(data, { recursive: true, force: true });
  }
}

if (process.argv[1] === import.meta.filename) {
  const { chromium } = await import('playwright-core');
  const { browserOptions } = await import('#tests/browser/browserOptions');
  const browser = await chromium.launch(browserOptions());
  console.log(await benchLongRun(browser));
  await browser.close();
}
