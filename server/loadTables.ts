import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { ConfigParser } from '#config/ConfigParser';
import { LangParser } from '#config/LangParser';
import { PreloadConfigParser } from '#config/PreloadConfigParser';
import type { TableFileParser } from '#config/TableFileParser';
import { LanguageTypeMap2ConfigName } from '#core/constant/hostCodes';
import { LanguageType } from '#core/constant/LanguageType';
import { BinaryReader } from '#runtime/codec/BinaryReader';
import { QuickLZ } from '#runtime/codec/QuickLZ';
import { setGetCodeFun } from '#runtime/i18n';

/**
 * Loads the data tables that the site serves to clients. `language` is that of the neighbours' names.
 */
export function loadTables(site: string, log: (line: string) => void, language = LanguageType.Default): void {
  const list = join(site, 'assets/files.json');
  const files = existsSync(list) ? JSON.parse(readFileSync(list, 'utf8')) : {};
  const read = (bundle: string, path: string) => {
    const file = files[bundle]?.[path];
    if (!file) {
      log(`The site lacks ${bundle}/${path}: requests that need its tables will be refused`);
      return undefined;
    }
    const reader = new BinaryReader();
    reader.init(QuickLZ.decompress(readFileSync(join(site, 'assets', bundle, file))));
    return reader;
  };
  const load = (parser: TableFileParser, bundle: string, path: string) => {
    const reader = read(bundle, path);
    if (reader) parser.writeBinaryDataWhenRead(reader);
  };
  const isSource = language === LanguageType.Default || language === LanguageType.Chinese;
  const texts = isSource ? undefined : read('login', `config/${LanguageTypeMap2ConfigName[language]}.bin`);
  if (texts) {
    new LangParser().writeBinaryDataImmediately(texts);
    setGetCodeFun(LangParser.getCode);
  }
  load(new PreloadConfigParser(), 'login', 'config/preload_config.bin');
  load(new ConfigParser(), 'resources', 'config/config.bin');
}
