import { expect, inject, it } from 'vitest';
import { GameHost } from './GameHost';
import { Player } from './Player';
import { wayIn } from './wayIn';

const host = new GameHost({ agent: {} });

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

// The size must not grow with the number of features: locked ones load their code when they open.
it('a newcomer’s first start takes few requests and bytes, and a returning player needs no tap', async () => {
  const first = await wayIn(await Player.browser(), host.address);
  expect(first.bytes).toBeLessThan(1_300_000);
  expect(first.scripts).toBeLessThan(70);
  expect(first.requests).toBeLessThan(150);
  const second = await wayIn(await Player.browser(), host.address, { storage: first.storage });
  expect(second.taps).toBe(0);
  expect(second.bytes).toBeLessThan(1_300_000);
});
