import type { Page } from 'playwright-core';
import { clock } from '#runtime/Clock';

/** Monday noon on the servers. */
const NOON = Date.UTC(2026, 0, 5, 4);
/** Milliseconds between two steps of the server's clock. */
const STEP = 50;

declare global {
  /** Number of files that the page is loading. */
  const loadingFiles: () => Promise<number>;
}

/** Random numbers from 0 to below 1, the same in each run. A function that also runs in pages. */
export function seededRandom(): () => number {
  const random = () => {
    random.seed = (random.seed * 48271) % 0x7fffffff;
    return random.seed / 0x7fffffff;
  };
  random.seed = 1;
  return random;
}

/** Stops the server's date at a fixed time, while its timers run on. Returns a function that ends this. */
export function stopDate(): () => void {
  clock.takeOver(NOON);
  const timer = setInterval(async () => {
    await clock.advance(STEP);
    clock.takeOver(NOON);
  }, STEP);
  return () => clearInterval(timer);
}

/** Makes a page behave the same in each run: its date stands still, and its random numbers repeat. */
export async function makeRepeatable(page: Page): Promise<void> {
  let files = 0;
  page.on('request', () => files++);
  page.on('requestfinished', () => files--);
  page.on('requestfailed', () => files--);
  await page.exposeFunction('loadingFiles', () => files);
  await page.addInitScript(`Date.now = () => ${NOON}; Math.random = (${seededRandom})();`);
}
