import type {
  Equip_GameDef_S2C,
  Hero_GameDef_S2C,
  HeroArtifact_GameDef_S2C,
  Magical_GameDef_S2C,
} from '#proxy/proto/GameDefProto';

/** Access of the equipment screens to a kind of gear of which a hero wears one piece. */
export interface WornKind<Piece> {
  /** The piece that a hero wears, with `teamId` in a numbered team. */
  worn(heroUuid: string, teamId?: number): Piece | undefined;
  /** Whether the hero wears none, though the player has a free piece. */
  canWear(heroUuid: string): boolean;
  /** Whether the piece that the hero wears can be upgraded. */
  canRaise(heroUuid: string): boolean;
  takeOff(heroUuid: string, piece: Piece): void;
}

const none: WornKind<never> = {
  worn: () => undefined,
  canWear: () => false,
  canRaise: () => false,
  takeOff() {},
};

/**
 * Toys and magic artifacts. Their features set these objects, and dispatch `EHeroEventType.GearUpdate` on the hero
 * store after changes.
 */
export const wornGear = {
  toy: none as WornKind<HeroArtifact_GameDef_S2C>,
  magical: none as WornKind<Magical_GameDef_S2C>,
};

/** A hero's record and equipment in a numbered team. Set by the store of these teams. */
export const teamGear = {
  hero: (_teamId: number, _heroUuid: string): Hero_GameDef_S2C | undefined => undefined,
  equips: (_teamId: number, _heroUuid: string): Equip_GameDef_S2C[] => [],
};
