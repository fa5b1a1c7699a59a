import type { BinaryReader } from '#runtime/codec/BinaryReader';
import { withoutMark } from '#runtime/i18n';
import { setLocaliser } from './column/localise';
import { languageTables } from './languageTables';
import { TableFileParser } from './TableFileParser';
import { LangCodeLO, LangConfigLO, LangPrefabLO } from './table/languages';

/** Reads a language file and looks texts up in it. A text without a translation comes back as it is. */
export class LangParser extends TableFileParser {
  protected readonly tables = languageTables;

  /** Texts of the program. */
  static getCode(text: string): string {
    return LangCodeLO.get(text)?.translation || text;
  }

  /** Texts of the data tables. Their rows ask for them as they are read. */
  static getConfig(text: string): string {
    return LangConfigLO.get(text)?.translation || text;
  }

  /** Texts of the screens. */
  static getPrefab(text: string): string {
    return LangPrefabLO.get(text)?.translation || withoutMark(text);
  }

  /** Removes all translations, for a player who returns to the game's own language. */
  static clear(): void {
    new LangParser().clearTables();
    setLocaliser();
  }

  override writeBinaryDataImmediately(reader: BinaryReader): boolean {
    const done = super.writeBinaryDataImmediately(reader);
    setLocaliser(done ? LangParser.getConfig : undefined);
    return done;
  }
}
