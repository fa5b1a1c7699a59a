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

/** Number of objects and the memory in use in a page. */
export interface Footprint {
  nodes: number;
  listeners: number;
  timers: number;
  megabytes: number;
}

/** Script that walks up from `start` to the prototype of this class. */
const prototypeNamed = (start: string, name: string) =>
  `(() => { let p = ${start}; while (p.constructor.name !== '${name}') p = Object.getPrototypeOf(p); return p; })()`;
/** Script that counts the listeners of `each`, an event dispatcher. */
const listenerCount = '[...each.entries.values()].reduce((count, list) => count + list.length, 0)';

/** Counts objects and memory after a garbage collection, in a page whose clock the test has taken over. */
export async function footprintOf(player: Player): Promise<Footprint> {
  // The drawing library keeps references to changed objects until it has drawn twice.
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
  const nodes = await sum(page, prototypeNamed('Object.getPrototypeOf(game.engine.root)', 'Node'), '1');
  const listeners = await sum(
    page,
    prototypeNamed('Object.getPrototypeOf(game.UIMgr.Ins)', 'Listener'),
    `each.entries ? ${listenerCount} : 0`,
  );
  const handlers = await sum(
    page,
    prototypeNamed('Object.getPrototypeOf(game.engine.root)', 'Node'),
    listenerCount.replace('each.', '(each.emitter ?? { entries: new Map() }).'),
  );
  const timers = Number((await evaluate('game.clock.timers.timers.size')).value);
  const { usedSize } = await page.send('Runtime.getHeapUsage');
  await page.detach();
  return { nodes, listeners: listeners + handlers, timers, megabytes: usedSize / 2 ** 20 };
}

/** Sums an expression over all objects with a prototype. `each` is the object in that expression. */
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
