/** Measures what a newcomer downloads, and how long newcomers and returning players wait until they can play. */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Browser } from 'playwright-core';
import { turnedOn } from '#server/game/activities/turnedOn';
import { startServer } from '#server/startServer';
import { Player } from '#tests/browser/Player';
import { type Visit, type WayIn, wayIn } from '#tests/browser/wayIn';
import { makeSettings } from '../settings/settings';
import { type Ratio, ratioOf } from './compare';

/** Factor by which a cheap phone is slower than this machine. */
const PHONE_SLOWDOWN = 4;
/** The splash screen takes 2.5 of the seconds. */
const LIMITS = { kilobytes: 1300, requests: 150, firstFrame: 1, seconds: 3.7, phone: 5.8, again: 3.5 };
const VISITS = 3;

/** Seconds from the address to the first frame. */
async function firstFrame(browser: Browser, address: string): Promise<number> {
  const player = await Player.visit(browser, address);
  const time = await player.run(async () => {
    while (!game.engine.draws) await new Promise(requestAnimationFrame);
    return performance.now();
  });
  await player.leave();
  return time / 1000;
}

export async function benchWayIn(browser: Browser, site: string): Promise<Ratio[]> {
  const data = mkdtempSync(join(tmpdir(), 'bench-'));
  const server = await startServer({ settings: makeSettings(), data, site });
  const address = `http://127.0.0.1:${server.port}/`;
  const best = async (visit?: Visit): Promise<WayIn> => {
    const visits: WayIn[] = [];
    while (visits.length < VISITS) visits.push(await wayIn(browser, address, visit));
    return visits.reduce((a, b) => (b.seconds < a.seconds ? b : a));
  };
  try {
    const frames: number[] = [];
    while (frames.length < VISITS) frames.push(await firstFrame(browser, address));
    const [fast, slow] = [await best(), await best({ slower: PHONE_SLOWDOWN })];
    const again = await best({ storage: fast.storage });
    turnedOn.add('all');
    const festive = await best();
    turnedOn.clear();
    return [
      ratioOf(`way in: kilobytes / ${LIMITS.kilobytes}`, fast.bytes / 1000, LIMITS.kilobytes),
      ratioOf(`way in: requests / ${LIMITS.requests}`, fast.requests, LIMITS.requests),
      ratioOf(
        `way in: seconds to the first frame / ${LIMITS.firstFrame}`,
        Math.min(...frames),
        LIMITS.firstFrame,
      ),
      ratioOf(`way in: seconds / ${LIMITS.seconds}`, fast.seconds, LIMITS.seconds),
      ratioOf(`way in: seconds of a returning player / ${LIMITS.again}`, again.seconds, LIMITS.again),
      ratioOf(
        'way in: seconds with all activities / without, and a tenth',
        festive.seconds,
        1.1 * fast.seconds,
      ),
      ratioOf(`way in: seconds on a cheap phone / ${LIMITS.phone}`, slow.seconds, LIMITS.phone),
    ];
  } finally {
    await server.close();
    rmSync(data, { recursive: true, force: true });
  }
}
