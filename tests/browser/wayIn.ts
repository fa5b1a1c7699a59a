import type { Browser } from 'playwright-core';
import { Player } from './Player';

/** Cost of a newcomer's first start, from the address to the game. */
export interface WayIn {
  /** Number of requests, including those that the first screens send when they open. */
  requests: number;
  /** Number of scripts among the requests. */
  scripts: number;
  /** Bytes that were transferred, compressed. */
  bytes: number;
  /** Seconds from the address to the first screens of the game, with taps as soon as they are possible. */
  seconds: number;
}

const TIMEOUT = 90_000;
/** Milliseconds without a request after which the start counts as complete. */
const QUIET_TIME = 1500;

/** Enters the game as a new player and measures the start. `slower`: factor by which his device is slower. */
export async function wayIn(browser: Browser, address: string, slower = 1): Promise<WayIn> {
  const way: WayIn = { requests: 0, scripts: 0, bytes: 0, seconds: 0 };
  let lastRequest = 0;
  const player = await Player.visit(browser, address, {
    // A small window, as the machine may have no graphics card.
    width: 180,
    height: 320,
    waits: false,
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
  const shows = async (path: string) => (await player.see(path))?.shown ?? false;
  const see = (path: string) =>
    page.waitForFunction(
      (name) => {
        // Until the game has started, `game` is the page's element with this id.
        const { game } = globalThis as { game?: { see?(path: string): { shown: boolean } | undefined } };
        return game?.see?.(name)?.shown;
      },
      path,
      { timeout: TIMEOUT, polling: 30 },
    );
  try {
    await see('notice_board/btn_sure');
    // On a slow device a tap may come before the button listens.
    for (let isInGame = false; !isInGame; isInGame = await shows('hangupView/playerName')) {
      const button = (await shows('notice_board/btn_sure')) && (await player.see('notice_board/btn_sure'));
      if (button) await page.mouse.click(button.x + button.width / 2, button.y + button.height / 2);
      await page.waitForTimeout(30);
    }
    await see('mainView');
    way.seconds = (await player.run(() => performance.now())) / 1000;
    while (Date.now() - lastRequest < QUIET_TIME) await page.waitForTimeout(100);
  } finally {
    await player.leave();
  }
  return way;
}
