const LETTERS = 'abcdefghijkmnpqrstuvwxyz23456789';

/** A name that nobody can guess. */
export function randomName(length: number): string {
  const bytes = crypto.getRandomValues(new Uint8Array(length));
  return Array.from(bytes, (byte) => LETTERS[byte % LETTERS.length]).join('');
}
