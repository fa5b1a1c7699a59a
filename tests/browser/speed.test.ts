import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { GameHost } from './GameHost';
import { Player } from './Player';

/** These run while nothing else does. */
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
  const sizes: number[] = [];
  const prepare = async (page: Page) => {
    const network = await page.context().newCDPSession(page);
    await network.send('Network.enable');
    network.on('Network.loadingFinished', ({ encodedDataLength }) => sizes.push(encodedDataLength));
  };
  const start = performance.now();
  const player = await host.open({ storage, prepare });
  await player.page.waitForFunction(
    () => game.see('hangupView/playerName')?.shown && game.see('mainView')?.shown,
  );
  const time = performance.now() - start;
  expect(sizes.reduce((sum, size) => sum + size, 0)).toBeLessThan(1_000_000);
  expect(time).toBeLessThan(3000);
  await player.leave();
  await host.close();
});
