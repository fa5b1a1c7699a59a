/** Measures what a newcomer downloads, and how long it takes until the game can be played. */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Browser } from 'playwright-core';
import { turnedOn } from '#server/game/activities/turnedOn';
import { startServer } from '#server/startServer';
import { type WayIn, wayIn } from '#tests/browser/wayIn';
import { makeSettings } from '../settings/settings';
import { type Ratio, ratioOf } from './compare';

/** Factor by which a cheap phone is slower than this machine. */
const PHONE_SLOWDOWN = 4;
const LIMITS = { kilobytes: 1300, requests: 150, seconds: 3.7, phone: 5.8 };
const VISITS = 3;

export async function benchWayIn(browser: Browser, site: string): Promise<Ratio[]> {
  const data = mkdtempSync(join(tmpdir(), 'bench-'));
  const server = await startServer({ settings: makeSettings(), data, site });
  const best = async (slowdown: number): Promise<WayIn> => {
    const visits: WayIn[] = [];
    while (visits.length < VISITS)
      visits.push(await wayIn(browser, `http://127.0.0.1:${server.port}/`, slowdown));
    return visits.reduce((a, b) => (b.seconds < a.seconds ? b : a));
  };
  try {
    const [fast, slow] = [await best(1), await best(PHONE_SLOWDOWN)];
    turnedOn.add('all');
    const festive = await best(1);
    turnedOn.clear();
    return [
      ratioOf(`way in: kilobytes / ${LIMITS.kilobytes}`, fast.bytes / 1000, LIMITS.kilobytes),
      ratioOf(`way in: requests / ${LIMITS.requests}`, fast.requests, LIMITS.requests),
      ratioOf(`way in: seconds / ${LIMITS.seconds}`, fast.seconds, LIMITS.seconds),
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
