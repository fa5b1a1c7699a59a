/** How a hero comes into a team. */
export enum HeroPutOnType {
  Normal = 1,
  /** With the level and equipment of another one. */
  MapPutOn = 2,
}

/** How he leaves it. */
export enum HeroPutDownType {
  Normal = 1,
  /** Made new again. */
  Rollback = 2,
  /** Another one comes in his place. */
  Change = 3,
  /** The same, and takes over whose level and equipment he had. */
  MapPutDown = 4,
}

export interface PutOn {
  readonly uuid: string;
  readonly type: HeroPutOnType;
  /** Whose level and equipment he gets. */
  readonly mapUuid?: string;
}

export interface PutDown {
  readonly uuid: string;
  readonly type: HeroPutDownType;
  readonly replaceHeroUuid?: string;
  /** Whose level and equipment he had. */
  readonly originUuid?: string;
}
