export enum ConifgParserEventType {
  Start = 0,
  /** A table could not be read. */
  ReadTabelError = 1,
  /** The file ended before the tables did. */
  TsNotMatch = 2,
  Complete = 3,
}
