const LETTERS = 'abcdefghijkmnpqrstuvwxyz23456789';

/** Random letters and digits that can't be guessed, also for passwords. */
export function randomName(length: number): string {
  const bytes = crypto.getRandomValues(new Uint8Array(length));
  return Array.from(bytes, (byte) => LETTERS[byte % LETTERS.length]).join('');
}
