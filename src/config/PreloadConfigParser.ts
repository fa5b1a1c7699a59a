import { preloadTables } from './preloadTables';
import { TableFileParser } from './TableFileParser';

/** Reads the file with the tables that are needed before the main file is loaded. */
export class PreloadConfigParser extends TableFileParser {
  /** Version and branch of the last file that was read. */
  static version = 0;
  static branch: string | undefined;

  protected readonly tables = preloadTables;

  protected override onHeader(version: number, branch: string): void {
    PreloadConfigParser.version = version;
    PreloadConfigParser.branch = branch;
  }
}
