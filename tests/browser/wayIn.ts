import type { Browser } from 'playwright-core';
import { Player } from './Player';

/** What a newcomer's way from the address into the game takes. */
export interface WayIn {
  /** With what the first screens ask for as soon as they are there. */
  requests: number;
  /** Of those, scripts. */
  scripts: number;
  /** As they went over the line. */
  bytes: number;
  /** From the address to the first screens of the game, with the taps of a quick finger. */
  seconds: number;
}

const PATIENCE = 90_000;
/** Who has asked for nothing for so many milliseconds has all that he needs. */
const QUIET = 1500;

/** Goes in as somebody new whose device is so many times slower than this machine. */
export async function wayIn(browser: Browser, address: string, slower = 1): Promise<WayIn> {
  const way: WayIn = { requests: 0, scripts: 0, bytes: 0, seconds: 0 };
  let lastAsked = 0;
  const player = await Player.visit(browser, address, {
    // Small, as the machine may draw without a graphics card.
    width: 180,
    height: 320,
    waits: false,
    async prepare(page) {
      const session = await page.context().newCDPSession(page);
      await session.send('Network.enable');
      session.on('Network.requestWillBeSent', () => {
        lastAsked = Date.now();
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
        // Until the game says more, this is the page's element of that name.
        const { game } = globalThis as { game?: { see?(path: string): { shown: boolean } | undefined } };
        return game?.see?.(name)?.shown;
      },
      path,
      { timeout: PATIENCE, polling: 30 },
    );
  try {
    await see('notice_board/btn_sure');
    // On a slow device a tap may come before the button listens.
    for (let there = false; !there; there = await shows('hangupView/playerName')) {
      const button = (await shows('notice_board/btn_sure')) && (await player.see('notice_board/btn_sure'));
      if (button) await page.mouse.click(button.x + button.width / 2, button.y + button.height / 2);
      await page.waitForTimeout(30);
    }
    await see('mainView');
    way.seconds = (await player.run(() => performance.now())) / 1000;
    while (Date.now() - lastAsked < QUIET) await page.waitForTimeout(100);
  } finally {
    await player.leave();
  }
  return way;
}
