/** What one call of a table's `parse` has done. */
export class ConfigParserOutVo {
  /** What it has cost, in weights of columns. */
  doRow = 0;
  /** Rows that it has read. */
  doCount = 0;
}
