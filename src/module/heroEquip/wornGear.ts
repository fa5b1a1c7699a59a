import type {
  Equip_GameDef_S2C,
  Hero_GameDef_S2C,
  HeroArtifact_GameDef_S2C,
  Magical_GameDef_S2C,
} from '#proxy/proto/GameDefProto';

/** What the equipment screens ask of a kind of thing that a hero wears one of. */
export interface WornKind<Piece> {
  /** What he wears, or what he wears in a numbered team. */
  worn(heroUuid: string, teamId?: number): Piece | undefined;
  /** He wears none, and one lies ready. */
  canWear(heroUuid: string): boolean;
  /** The one that he wears can be improved. */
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
 * Toys and magic artifacts. Their stores put themselves in, `wornGear.toy = { worn: …, … };`, and tell of changes by
 * `EHeroEventType.GearUpdate` of the hero store.
 */
export const wornGear = {
  toy: none as WornKind<HeroArtifact_GameDef_S2C>,
  magical: none as WornKind<Magical_GameDef_S2C>,
};

/** A hero and his equipment as a numbered team has them; the store of these teams puts its answers in. */
export const teamGear = {
  hero: (_teamId: number, _heroUuid: string): Hero_GameDef_S2C | undefined => undefined,
  equips: (_teamId: number, _heroUuid: string): Equip_GameDef_S2C[] => [],
};
