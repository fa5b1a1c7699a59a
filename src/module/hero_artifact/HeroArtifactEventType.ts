import type { HeroArtifact_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** What the store of toys tells. */
export enum HeroArtifactEventType {
  /** Toys have come, gone or changed. */
  ArtifactListUpdate = 1,
  /** A toy has one star more. */
  ToyUpStar = 2,
  /** A point of the handbook is claimed. */
  ArtifactStarPoint = 3,
  /** The player buys a toy that he looks at, from whoever has shown it. */
  BuyToyInActView122 = 4,
}

/** What they carry: of replies, what came along with the request. */
export interface HeroArtifactEvents {
  [HeroArtifactEventType.ArtifactListUpdate]: [];
  [HeroArtifactEventType.ToyUpStar]: [
    args: readonly [before: HeroArtifact_GameDef_S2C, ...others: unknown[]],
  ];
  [HeroArtifactEventType.ArtifactStarPoint]: [args: readonly unknown[]];
  [HeroArtifactEventType.BuyToyInActView122]: [offer: number];
}
