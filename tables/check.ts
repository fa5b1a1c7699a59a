/** Looks the whole game over: whatever this finds would meet a player. */
import { ConfigParser } from '#config/ConfigParser';
import { PreloadConfigParser } from '#config/PreloadConfigParser';
import { BinaryReader } from '#runtime/codec/BinaryReader';
import { unreachableFeatures } from './check/journey';
import { gapsInLadders } from './check/ladders';
import { brokenLinks } from './check/links';
import { fixedPresents } from './check/presents';
import { dearGoods, missingPrices } from './check/prices';
import { outOfReach } from './check/reach';
import { missingThings, wayless } from './check/things';
import { miscounted, nameless, untranslated, untrueGoals } from './check/words';
import { mainBytes, preloadBytes } from './format/files';
import type { TableContent } from './format/TableContent';

const header = { version: 1, branch: 'main' };

/** Reads a game from the bytes of its files, as players get it. */
export function readGame(main: readonly TableContent[], preload: readonly TableContent[]): void {
  new ConfigParser().writeBinaryDataWhenRead(readerOf(mainBytes(header, main)));
  new PreloadConfigParser().writeBinaryDataImmediately(readerOf(preloadBytes(header, preload)));
}

function readerOf(bytes: Uint8Array): BinaryReader {
  const reader = new BinaryReader();
  reader.init(bytes);
  return reader;
}

/** Everything that is wrong with the game that was read last. How it plays, `obstacles` in check/journey.ts tells. */
export function faultsOf(translations: ReadonlyMap<string, string>): string[] {
  return [
    ...brokenLinks(),
    ...missingThings(),
    ...wayless(),
    ...fixedPresents(),
    ...gapsInLadders(),
    ...dearGoods(),
    ...missingPrices(),
    ...outOfReach(),
    ...nameless(),
    ...untranslated(translations),
    ...miscounted(translations),
    ...untrueGoals(),
    ...unreachableFeatures(),
  ];
}
