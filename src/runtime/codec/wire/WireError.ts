/** Bytes that are no message of the wanted kind. */
export class WireError extends Error {
  override name = 'WireError';
}
