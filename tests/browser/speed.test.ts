import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { GameHost } from './GameHost';
import { Player } from './Player';

/** Counts the bytes that travel to a page, of one kind or of all. */
function countBytes(kind?: string) {
  const wanted = new Set<string>();
  const counter = {
    bytes: 0,
    async prepare(page: Page) {
      const network = await page.context().newCDPSession(page);
      await network.send('Network.enable');
      network.on('Network.responseReceived', ({ requestId, type }) => {
        if (!kind || type === kind) wanted.add(requestId);
      });
      network.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
        if (wanted.has(requestId)) counter.bytes += encodedDataLength;
      });
    },
  };
  return counter;
}

it('the first scripts are light', async () => {
  const scripts = countBytes('Script');
  const player = await Player.open('index.html', { prepare: scripts.prepare });
  expect(scripts.bytes).toBeGreaterThan(100_000);
  expect(scripts.bytes).toBeLessThan(450_000);
  await player.leave();
});

it('the first picture is there within two seconds', async () => {
  const player = await Player.open('gallery.html#buttons');
  const time = await player.run(async () => {
    while (!game.engine.draws) await new Promise(requestAnimationFrame);
    return performance.now();
  });
  expect(time).toBeLessThan(2000);
  await player.leave();
});

it('a player who returns is in the game without a tap, within three seconds and a megabyte', async () => {
  const host = await GameHost.start();
  const storage = await host.visitor();
  const all = countBytes();
  const start = performance.now();
  const player = await host.open({ storage, prepare: all.prepare });
  await player.page.waitForFunction(
    () => game.see('hangupView/playerName')?.shown && game.see('mainView')?.shown,
  );
  const time = performance.now() - start;
  expect(all.bytes).toBeLessThan(1_000_000);
  expect(time).toBeLessThan(3000);
  await player.leave();
  await host.close();
});
