/** How a hero joins a team. */
export enum HeroPutOnType {
  Normal = 1,
  /** With the level and equipment of another hero. */
  MapPutOn = 2,
}

/** How a hero leaves a team. */
export enum HeroPutDownType {
  Normal = 1,
  /** The hero is reset to a new one. */
  Rollback = 2,
  /** Another hero takes the place. */
  Change = 3,
  /** Another hero takes the place, and the borrowed level and equipment. */
  MapPutDown = 4,
}

export interface PutOn {
  readonly uuid: string;
  readonly type: HeroPutOnType;
  /** The hero whose level and equipment this one gets. */
  readonly mapUuid?: string;
}

export interface PutDown {
  readonly uuid: string;
  readonly type: HeroPutDownType;
  readonly replaceHeroUuid?: string;
  /** The hero whose level and equipment this one had. */
  readonly originUuid?: string;
}
