/** The languages of the client. `Default` is Chinese wherever a language is chosen. */
export enum LanguageType {
  Default = 0,
  Chinese = 1,
  ChineseTraditional = 2,
  English = 3,
}
