import type { Browser } from 'playwright-core';
import { middle, Player, type PlayerOptions } from './Player';

/** Cost of a start, from the address to the game. */
export interface WayIn {
  /** Number of requests, including those that the first screens send when they open. */
  requests: number;
  /** Number of scripts among the requests. */
  scripts: number;
  /** Bytes that were transferred, compressed. */
  bytes: number;
  /** Seconds from the address to the first screens of the game, with taps as soon as they are possible. */
  seconds: number;
  /** Number of taps on the announcement's button, which leads a newcomer into the game. */
  taps: number;
  /** What the browser has stored, to be passed to the player's next visit. */
  storage: PlayerOptions['storage'];
}

export interface Visit {
  /** Factor by which the player's device is slower. */
  slower?: number;
  /** What an earlier visit has stored in the browser. */
  storage?: PlayerOptions['storage'];
}

const TIMEOUT = 90_000;
/** Milliseconds without a request after which the start counts as complete. */
const QUIET_TIME = 1500;

/** Enters the game and measures the start. */
export async function wayIn(
  browser: Browser,
  address: string,
  { slower = 1, storage }: Visit = {},
): Promise<WayIn> {
  const way: WayIn = { requests: 0, scripts: 0, bytes: 0, seconds: 0, taps: 0, storage };
  let lastRequest = 0;
  const player = await Player.visit(browser, address, {
    // A small window, as the machine may have no graphics card.
    width: 180,
    height: 320,
    waits: false,
    storage,
    async prepare(page) {
      const session = await page.context().newCDPSession(page);
      await session.send('Network.enable');
      session.on('Network.requestWillBeSent', () => {
        lastRequest = Date.now();
      });
      session.on('Network.loadingFinished', ({ encodedDataLength }) => {
        way.requests++;
        way.bytes += encodedDataLength;
      });
      session.on('Network.responseReceived', ({ response }) => {
        if (response.mimeType.includes('javascript')) way.scripts++;
      });
      if (slower > 1) await session.send('Emulation.setCPUThrottlingRate', { rate: slower });
    },
  });
  const { page } = player;
  const [button, name] = ['notice_board/btn_sure', 'hangupView/playerName'];
  const see = (...paths: string[]) =>
    page.waitForFunction(
      (names) => {
        // Until the game has started, `game` is the page's element with this id.
        const { game } = globalThis as { game?: { see?(path: string): { shown: boolean } | undefined } };
        return names.some((each) => game?.see?.(each)?.shown);
      },
      paths,
      { timeout: TIMEOUT, polling: 30 },
    );
  try {
    await see(button, name);
    // On a slow device a tap may come before the button listens.
    while (!(await player.see(name))?.shown) {
      const seen = await player.see(button);
      if (seen?.shown) {
        await page.mouse.click(...middle(seen));
        way.taps++;
      }
      await page.waitForTimeout(30);
    }
    await see('mainView');
    way.seconds = (await player.run(() => performance.now())) / 1000;
    while (Date.now() - lastRequest < QUIET_TIME) await page.waitForTimeout(100);
    way.storage = await page.context().storageState();
  } finally {
    await player.leave();
  }
  return way;
}
