type TextLookup = (text: string) => string;

const unchanged: TextLookup = (text) => text;

/** Translates a text of a table into the player's language. */
export let localise: TextLookup = unchanged;

/** Sets the translation. Without one, texts stay as they are. */
export function setLocaliser(lookup: TextLookup = unchanged): void {
  localise = lookup;
}
