type TextLookup = (text: string) => string;

const asItStands: TextLookup = (text) => text;

/** Gives the text to show for a text of a table. */
export let localise: TextLookup = asItStands;

/** Without a look-up, texts are shown as they stand. */
export function setLocaliser(lookup: TextLookup = asItStands): void {
  localise = lookup;
}
