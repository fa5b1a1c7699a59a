import type {
  Fish_GameDef_S2C,
  Hero_GameDef_S2C,
  HeroArtifact_GameDef_S2C,
  Magical_GameDef_S2C,
} from '#proxy/proto/GameDefProto';

/** Access to a store's things that have individual records, such as heroes. */
export interface PieceKeeper<Piece> {
  /** Finds a piece of the player, or with `playerId` of another player. */
  find(uuid: string, playerId?: number): Piece | undefined;
  /** Number of owned pieces with this code. */
  count(code: number): number;
  /** Adds a piece from a reward. For features whose code may load after the reply, like `remove`. */
  add?(piece: Piece): void;
  remove?(uuid: string): void;
  /** Whether the piece is in use and can't be spent. */
  isLocked?(uuid: string): boolean;
  /** All pieces of the player, for the bag. */
  all?(): Iterable<Piece>;
  /** Whether the piece can be upgraded now; the bag marks it. */
  canRise?(uuid: string): boolean;
}

const none: PieceKeeper<never> = { find: () => undefined, count: () => 0 };

/** Each store registers itself: `ownedPieces.fish = { find: …, count: … };` */
export const ownedPieces = {
  hero: none as PieceKeeper<Hero_GameDef_S2C>,
  toy: none as PieceKeeper<HeroArtifact_GameDef_S2C>,
  magical: none as PieceKeeper<Magical_GameDef_S2C>,
  fish: none as PieceKeeper<Fish_GameDef_S2C>,
};
