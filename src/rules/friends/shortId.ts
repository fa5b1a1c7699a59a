/**
 * Cans and pets name players by 32 bits. A longer id would reach the server as that of another player, so it is never
 * sent.
 */
export const isShortId = (playerId: number): boolean =>
  Number.isInteger(playerId) && playerId > 0 && playerId < 2 ** 32;
