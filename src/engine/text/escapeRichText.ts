const escapes: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&apos;',
  // Before the quote that ends a value, a backslash would escape the quote.
  '\\': '&bsol;',
};
const characters = Object.fromEntries(Object.entries(escapes).map(([character, name]) => [name, character]));

/** Escapes a text from players or servers, so that a rich text shows it as it was typed. */
export function escapeRichText(text: string): string {
  return text.replace(/[&<>"'\\]/g, (character) => escapes[character]);
}

/** Reverses `escapeRichText`. */
export function unescapeRichText(text: string): string {
  return text.replace(/&(?:amp|lt|gt|quot|apos|bsol);/g, (name) => characters[name]);
}
