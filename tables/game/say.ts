/** The English translations of the game's own texts, by the source text. */
export const translations = new Map<string, string>();

/** Registers a text's translation for the language file, and returns the source text for the row. */
export function say(source: string, english: string): string {
  const known = translations.get(source);
  if (known !== undefined && known !== english)
    throw new Error(`${source} is both "${known}" and "${english}"`);
  translations.set(source, english);
  return source;
}
