/** The bytes are no valid message of the expected class. */
export class WireError extends Error {
  override name = 'WireError';
}
