import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { ConfigParser } from '#config/ConfigParser';
import { PreloadConfigParser } from '#config/PreloadConfigParser';
import type { TableFileParser } from '#config/TableFileParser';
import { BinaryReader } from '#framework/runtime/codec/BinaryReader';
import { QuickLZ } from '#framework/runtime/codec/QuickLZ';

/** Reads the data tables that the site serves, so that both sides play by the same rules. */
export function loadTables(site: string, log: (line: string) => void): void {
  const list = join(site, 'assets/files.json');
  const files = existsSync(list) ? JSON.parse(readFileSync(list, 'utf8')) : {};
  const load = (parser: TableFileParser, bundle: string, path: string) => {
    const file = files[bundle]?.[path];
    if (!file) {
      log(`The site has no ${bundle}/${path}: what needs its tables is refused`);
      return;
    }
    const reader = new BinaryReader();
    reader.init(QuickLZ.decompress(readFileSync(join(site, 'assets', bundle, file))));
    parser.writeBinaryDataWhenRead(reader);
  };
  load(new PreloadConfigParser(), 'login', 'config/preload_config.bin');
  load(new ConfigParser(), 'resources', 'config/config.bin');
}
