/** How a hero joins a team. */
export enum HeroPutOnType {
  Normal = 1,
  /** With the level and equipment of another hero. */
  MapPutOn = 2,
}

/** How a hero leaves a team. */
export enum HeroPutDownType {
  Normal = 1,
  /** He is reset to a new hero. */
  Rollback = 2,
  /** Another hero takes his place. */
  Change = 3,
  /** Another hero takes his place, and the level and equipment that he had borrowed. */
  MapPutDown = 4,
}

export interface PutOn {
  readonly uuid: string;
  readonly type: HeroPutOnType;
  /** The hero whose level and equipment he gets. */
  readonly mapUuid?: string;
}

export interface PutDown {
  readonly uuid: string;
  readonly type: HeroPutDownType;
  readonly replaceHeroUuid?: string;
  /** The hero whose level and equipment he had. */
  readonly originUuid?: string;
}
