import type { Fish_GameDef_S2C, Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** Access to a store's things that have individual records, such as heroes. */
export interface PieceKeeper<Piece> {
  find(uuid: string): Piece | undefined;
  /** Number of owned pieces with this code. */
  count(code: number): number;
  /** Adds a piece from a reward. For features whose code may load after the reply, like `remove`. */
  add?(piece: Piece): void;
  remove?(uuid: string): void;
  /** Whether the piece is in use and can't be spent. */
  isLocked?(uuid: string): boolean;
}

const none: PieceKeeper<never> = { find: () => undefined, count: () => 0 };

/** Each store registers itself: `ownedPieces.fish = { find: …, count: … };` */
export const ownedPieces = {
  hero: none as PieceKeeper<Hero_GameDef_S2C>,
  fish: none as PieceKeeper<Fish_GameDef_S2C>,
};
