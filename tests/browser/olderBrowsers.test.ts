import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { GameHost, TIMEOUT } from './GameHost';

/** Functions that Chrome 92, Safari 15.4 or Firefox 93 lacks, the oldest browsers that the game supports. */
const NEWER = {
  Object: 'hasOwn groupBy',
  'Array.prototype': 'findLast findLastIndex toReversed toSorted toSpliced with',
  Array: 'fromAsync',
  'Object.getPrototypeOf(Uint8Array.prototype)': 'findLast findLastIndex toReversed toSorted with',
  'Uint8Array.prototype': 'toBase64 toHex setFromBase64 setFromHex',
  Uint8Array: 'fromBase64 fromHex',
  'ArrayBuffer.prototype': 'resize transfer transferToFixedLength',
  'String.prototype': 'isWellFormed toWellFormed',
  'Iterator.prototype': 'map filter take drop flatMap reduce toArray forEach some every find join includes',
  'Set.prototype': 'union intersection difference symmetricDifference isSubsetOf isSupersetOf isDisjointFrom',
  'Map.prototype': 'getOrInsert getOrInsertComputed',
  Map: 'groupBy',
  Promise: 'withResolvers try',
  RegExp: 'escape',
  URL: 'canParse parse',
  AbortSignal: 'abort any timeout',
  'CanvasRenderingContext2D.prototype': 'roundRect reset createConicGradient letterSpacing fontKerning',
  'Path2D.prototype': 'roundRect',
  'Navigator.prototype': 'connection userActivation',
  Intl: 'Segmenter',
  globalThis: 'structuredClone scheduler reportError Iterator OffscreenCanvas requestIdleCallback',
};

/** Removes functions before the page's first script. */
const remove = (functions: Record<string, string>) => (page: Page) =>
  page.addInitScript(
    Object.entries(functions)
      .flatMap(([owner, names]) => names.split(' ').map((name) => `delete ${owner}.${name};`))
      .join('\n'),
  );

const host = new GameHost();

it('the game runs in a browser of 2021', async () => {
  const player = await host.join(undefined, { prepare: remove(NEWER) });
  expect(await player.run(() => 'structuredClone' in globalThis)).toBe(false);
  await player.savePicture('older-browser');
});

it('a browser that is too old says so', async () => {
  const player = await host.open({ waits: false, prepare: remove({ 'Array.prototype': 'at' }) });
  await player.page.getByText('This browser is too old').waitFor({ timeout: TIMEOUT });
});
