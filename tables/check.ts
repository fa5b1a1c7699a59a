/** Checks the whole sample game for faults that players would notice. */
import { ConfigParser } from '#config/ConfigParser';
import { PreloadConfigParser } from '#config/PreloadConfigParser';
import { BinaryReader } from '#runtime/codec/BinaryReader';
import { unreachableFeatures } from './check/journey';
import { gapsInLadders } from './check/ladders';
import { brokenLinks } from './check/links';
import { fixedPresents } from './check/presents';
import { missingPrices, unaffordableGoods } from './check/prices';
import { outOfReach } from './check/reach';
import { missingThings, unexplainedThings } from './check/things';
import { emptyTexts, untranslated, wrongGoals, wrongPlurals } from './check/words';
import { mainBytes, preloadBytes } from './format/files';
import type { TableContent } from './format/TableContent';

const header = { version: 1, branch: 'main' };

type Contents = readonly TableContent[];

/** Bytes of the files by their contents. Tests read the same game again and again, and writing takes longest. */
const written = new WeakMap<Contents, Uint8Array>();

/** Writes the tables into files, and loads these as the client does. */
export function readGame(main: Contents, preload: Contents): void {
  new ConfigParser().writeBinaryDataWhenRead(readerOf(main, mainBytes));
  new PreloadConfigParser().writeBinaryDataImmediately(readerOf(preload, preloadBytes));
}

function readerOf(contents: Contents, write: typeof mainBytes): BinaryReader {
  const bytes = written.get(contents) ?? write(header, contents);
  written.set(contents, bytes);
  const reader = new BinaryReader();
  reader.init(bytes);
  return reader;
}

/** Faults of the game that was read last. `obstacles` in check/journey.ts checks how fast players progress. */
export function faultsOf(translations: ReadonlyMap<string, string>): string[] {
  return [
    ...brokenLinks(),
    ...missingThings(),
    ...unexplainedThings(),
    ...fixedPresents(),
    ...gapsInLadders(),
    ...unaffordableGoods(),
    ...missingPrices(),
    ...outOfReach(),
    ...emptyTexts(),
    ...untranslated(translations),
    ...wrongPlurals(translations),
    ...wrongGoals(),
    ...unreachableFeatures(),
  ];
}
