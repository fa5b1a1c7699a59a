import type { HeroArtifact_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** Events of the store of toys. */
export enum HeroArtifactEventType {
  /** Toys were added, removed or changed. */
  ArtifactListUpdate = 1,
  /** A toy has gained a star. */
  ToyUpStar = 2,
  /** A toy's point in the handbook was claimed. */
  ArtifactStarPoint = 3,
  /** The player has tapped the buy button in a toy's details. The shop that opened them handles it. */
  BuyToyInActView122 = 4,
}

/** Arguments of each event; `args` are those of the request. */
export interface HeroArtifactEvents {
  [HeroArtifactEventType.ArtifactListUpdate]: [];
  [HeroArtifactEventType.ToyUpStar]: [
    args: readonly [before: HeroArtifact_GameDef_S2C, ...others: unknown[]],
  ];
  [HeroArtifactEventType.ArtifactStarPoint]: [args: readonly unknown[]];
  [HeroArtifactEventType.BuyToyInActView122]: [offer: number];
}
