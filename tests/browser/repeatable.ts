import { setTimeout } from 'node:timers/promises';
import type { Page } from 'playwright-core';
import { clock } from '#runtime/Clock';

/** Monday noon on the servers. */
const NOON = Date.UTC(2026, 0, 5, 4);
/** Milliseconds between two steps of the server's clock. */
const STEP = 50;

declare global {
  /** Number of files that the page is loading, including its scripts. */
  const loadingFiles: () => Promise<number>;
  /** Number of files whose content the page is reading. */
  var readingFiles: number;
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
  let isOver = false;
  const run = async () => {
    clock.takeOver(NOON);
    while (!isOver) {
      await clock.advance(STEP);
      clock.takeOver(NOON);
      await setTimeout(STEP);
    }
  };
  void run();
  return () => {
    isOver = true;
  };
}

/** Makes a page behave the same in each run: its date stands still, and its random numbers repeat. */
export async function makeRepeatable(page: Page): Promise<void> {
  let files = 0;
  page.on('request', () => files++);
  page.on('requestfinished', () => files--);
  page.on('requestfailed', () => files--);
  await page.exposeFunction('loadingFiles', () => files);
  await page.addInitScript(`Date.now = () => ${NOON}; Math.random = (${seededRandom})();`);
  await page.addInitScript(countReadFiles);
}

/** Runs in the page before its own code. */
function countReadFiles(): void {
  const { createImageBitmap: decode } = globalThis;
  const { arrayBuffer: read } = Response.prototype;
  globalThis.readingFiles = 0;
  const count = <T>(work: Promise<T>): Promise<T> => {
    readingFiles++;
    return work.finally(() => readingFiles--);
  };
  Response.prototype.arrayBuffer = function () {
    return count(read.call(this));
  };
  globalThis.createImageBitmap = (...picture: [ImageBitmapSource]) => count(decode(...picture));
}
