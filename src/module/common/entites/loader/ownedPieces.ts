import type {
  Fish_GameDef_S2C,
  Hero_GameDef_S2C,
  HeroArtifact_GameDef_S2C,
  Magical_GameDef_S2C,
} from '#proxy/proto/GameDefProto';

/** What a store knows of the things that it keeps one by one. */
export interface PieceKeeper<Piece> {
  /** Of another player, when an id comes along. */
  find(uuid: string, playerId?: number): Piece | undefined;
  /** How many the player has of a code. */
  count(code: number): number;
  /** For stores whose code may come later than a reply that gives or takes one. */
  add?(piece: Piece): void;
  remove?(uuid: string): void;
  /** It is in use, and cannot be spent. */
  isLocked?(uuid: string): boolean;
  /** All of the player's own, for the bag. */
  all?(): Iterable<Piece>;
  /** It could be raised now: the bag marks it. */
  canRise?(uuid: string): boolean;
}

const none: PieceKeeper<never> = { find: () => undefined, count: () => 0 };

/** Each store puts itself in: `ownedPieces.fish = { find: …, count: … };` */
export const ownedPieces = {
  hero: none as PieceKeeper<Hero_GameDef_S2C>,
  toy: none as PieceKeeper<HeroArtifact_GameDef_S2C>,
  magical: none as PieceKeeper<Magical_GameDef_S2C>,
  fish: none as PieceKeeper<Fish_GameDef_S2C>,
};
