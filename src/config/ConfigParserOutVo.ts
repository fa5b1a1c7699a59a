/** What one call of a table's `parse` has done. */
export class ConfigParserOutVo {
  /** Cost of the rows read, in column weights. */
  doRow = 0;
  /** Number of rows read. */
  doCount = 0;
}
