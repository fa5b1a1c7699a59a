import type { Page } from 'playwright-core';
import { expect, inject, it } from 'vitest';
import { GameHost } from './GameHost';
import { Player } from './Player';
import { wayIn } from './wayIn';

/** Transferred bytes of a script and everything that it imports. */
async function transferSize(url: string, seen = new Set<string>()): Promise<number> {
  if (seen.has(url)) return 0;
  seen.add(url);
  const reply = await fetch(url);
  const code = await reply.text();
  let bytes = Number(reply.headers.get('content-length'));
  for (const [, name] of code.matchAll(/(?:\bfrom|\bimport)\s*["'`](\.[^"'`]+\.js)["'`]/g))
    bytes += await transferSize(new URL(name as string, url).href, seen);
  return bytes;
}

it('the first scripts are small', async () => {
  const page = await (await fetch(new URL('index.html', inject('site')))).text();
  const entry = /code\/index-[\w-]+\.js/.exec(page)?.[0] as string;
  const bytes = await transferSize(new URL(entry, inject('site')).href);
  expect(bytes).toBeGreaterThan(100_000);
  expect(bytes).toBeLessThan(450_000);
});

/** Measures three times, as the machine may be busy with something else for a moment. */
async function bestOfThree(measure: () => Promise<number>): Promise<number> {
  const times = [await measure(), await measure(), await measure()];
  return Math.min(...times);
}

it('the first frame is drawn within two seconds', async () => {
  const visit = async () => {
    const player = await Player.open('gallery.html#buttons');
    const time = await player.run(async () => {
      while (!game.engine.draws) await new Promise(requestAnimationFrame);
      return performance.now();
    });
    await player.leave();
    return time;
  };
  expect(await bestOfThree(visit)).toBeLessThan(2000);
});

it('a player who returns is in the game without a tap, within three seconds and little more than a megabyte', async () => {
  const host = await GameHost.start();
  const storage = await host.storageOfVisitor();
  let bytes = 0;
  const prepare = async (page: Page) => {
    const network = await page.context().newCDPSession(page);
    await network.send('Network.enable');
    network.on('Network.loadingFinished', ({ encodedDataLength }) => {
      bytes += encodedDataLength;
    });
  };
  const visit = async () => {
    bytes = 0;
    const player = await host.open({ storage, prepare, draws: true });
    await player.page.waitForFunction(
      () => game.see('hangupView/playerName')?.shown && game.see('mainView')?.shown,
    );
    // Counts from the page's request, so that opening the browser's window isn't included.
    const time = await player.run(() => performance.now());
    await player.leave();
    return time;
  };
  expect(await bestOfThree(visit)).toBeLessThan(3000);
  expect(bytes).toBeLessThan(1_200_000);
  await host.close();
});

// The size must not grow with the number of features: locked ones load their code when they open.
it('the first start of a newcomer takes few requests and bytes', async () => {
  const host = await GameHost.start({});
  const { bytes, scripts, requests } = await wayIn(await Player.browser(), host.address);
  expect(bytes).toBeLessThan(1_300_000);
  expect(scripts).toBeLessThan(70);
  expect(requests).toBeLessThan(150);
  await host.close();
});
