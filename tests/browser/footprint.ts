import type { CDPSession } from 'playwright-core';
import type { Engine } from '#engine/Engine';
import type { Clock } from '#runtime/Clock';
import type { Player } from './Player';

interface Page {
  engine: Engine;
  clock: Clock;
  setDrawing(isOn: boolean): void;
}
declare const game: Page;

/** What lives in a page. */
export interface Footprint {
  nodes: number;
  listeners: number;
  timers: number;
  megabytes: number;
}

const ofClass = (start: string, name: string) =>
  `(() => { let p = ${start}; while (p.constructor.name !== '${name}') p = Object.getPrototypeOf(p); return p; })()`;
const lists = '[...each.entries.values()].reduce((count, list) => count + list.length, 0)';

/** Counts what lives in a page whose clock is turned by hand, once everything that nobody holds is gone. */
export async function footprintOf(player: Player): Promise<Footprint> {
  // The drawing library holds what has changed until it has drawn twice.
  await player.run(async () => {
    game.setDrawing(true);
    for (let pictures = 0; pictures < 3; pictures++) {
      game.engine.applyScreen();
      await game.clock.advance(50);
    }
    game.setDrawing(false);
  });
  const page = await player.page.context().newCDPSession(player.page);
  await page.send('HeapProfiler.collectGarbage');
  const evaluate = async (expression: string) => (await page.send('Runtime.evaluate', { expression })).result;
  const nodes = await sum(page, ofClass('Object.getPrototypeOf(game.engine.root)', 'Node'), '1');
  const listeners = await sum(
    page,
    ofClass('Object.getPrototypeOf(game.UIMgr.Ins)', 'Listener'),
    `each.entries ? ${lists} : 0`,
  );
  const handlers = await sum(
    page,
    ofClass('Object.getPrototypeOf(game.engine.root)', 'Node'),
    lists.replace('each.', '(each.emitter ?? { entries: new Map() }).'),
  );
  const timers = Number((await evaluate('game.clock.timers.timers.size')).value);
  const { usedSize } = await page.send('Runtime.getHeapUsage');
  await page.detach();
  return { nodes, listeners: listeners + handlers, timers, megabytes: usedSize / 2 ** 20 };
}

/** Sums something over all living things of a class, which is told by its prototype. */
async function sum(page: CDPSession, prototype: string, size: string): Promise<number> {
  const { result: found } = await page.send('Runtime.evaluate', { expression: prototype });
  const { objects } = await page.send('Runtime.queryObjects', { prototypeObjectId: found.objectId ?? '' });
  const { result } = await page.send('Runtime.callFunctionOn', {
    objectId: objects.objectId,
    functionDeclaration: `function () { return this.reduce((sum, each) => sum + (${size}), 0); }`,
    returnByValue: true,
  });
  await page.send('Runtime.releaseObject', { objectId: objects.objectId ?? '' });
  return result.value as number;
}
