/** The English translations of the game's own texts, by the source text. */
export const translations = new Map<string, string>();

/** Writes a text in both languages: the source goes into the row, the translation into the language file. */
export function say(source: string, english: string): string {
  const known = translations.get(source);
  if (known !== undefined && known !== english)
    throw new Error(`${source} is both "${known}" and "${english}"`);
  translations.set(source, english);
  return source;
}
