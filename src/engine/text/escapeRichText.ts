const escapes: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&apos;',
  // Before the quote that ends a value it would take the quote's meaning away.
  '\\': '&bsol;',
};
const characters = Object.fromEntries(Object.entries(escapes).map(([character, name]) => [name, character]));

/** For text from outside, of players and servers: in a rich text it then shows as it was typed. */
export function escapeRichText(text: string): string {
  return text.replace(/[&<>"'\\]/g, (character) => escapes[character]);
}

/** The text that was escaped. */
export function unescapeRichText(text: string): string {
  return text.replace(/&(?:amp|lt|gt|quot|apos|bsol);/g, (name) => characters[name]);
}
