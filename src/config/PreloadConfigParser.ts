import { preloadTables } from './preloadTables';
import { TableFileParser } from './TableFileParser';

/** Reads the file of the tables that are needed before the main file is there. */
export class PreloadConfigParser extends TableFileParser {
  /** Of the last file that was read. */
  static version = 0;
  static branch: string | undefined;

  protected readonly tables = preloadTables;

  protected override onHeader(version: number, branch: string): void {
    PreloadConfigParser.version = version;
    PreloadConfigParser.branch = branch;
  }
}
