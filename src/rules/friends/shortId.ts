/**
 * Cans and pets name players by 32 bits. An id that doesn't fit would reach the server as somebody else's, so it is
 * never sent.
 */
export const isShortId = (playerId: number): boolean =>
  Number.isInteger(playerId) && playerId > 0 && playerId < 2 ** 32;
