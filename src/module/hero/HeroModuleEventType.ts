import type { Point } from '#engine/math/geometry';

/** What the hero store tells. */
export enum EHeroEventType {
  HeroListUpdate = 1,
  /** Somebody in the main team, or who has just left it, has changed. */
  OnFormationHeroInfoUpdate = 2,
  UpdateHeroHistory = 3,
  /** The star score of the handbooks has changed. */
  HeroStarHandBookReward = 4,
  /** What the handbook knows was renewed; carries the arguments of the request. */
  HeroStarHandBookPoint = 5,
  /** The heroes and their history of this login are there. */
  HeroModuleInfoAllGet = 6,
  /** Told while the store still holds the hero as it was before. */
  HeroAwawkSuccess = 7,
  CommonInfoUpdate = 8,
  /** From where on the screen a star point flies, and how many. */
  PlayHandBookRewardAnim = 9,
  NormalPutDown = 10,
  RebornPutDown = 11,
  ChangePutDown = 12,
  NormalPutOn = 13,
  TeamMapChangePutDown = 14,
  TeamMapPutOn = 15,
  RefreshFormationViewModel = 16,
  /** What heroes wear has changed; told by the stores of their gear. */
  GearUpdate = 17,
}

/** What they carry. */
export interface HeroEvents {
  [EHeroEventType.HeroListUpdate]: [];
  [EHeroEventType.OnFormationHeroInfoUpdate]: [];
  [EHeroEventType.UpdateHeroHistory]: [];
  [EHeroEventType.HeroStarHandBookReward]: [];
  [EHeroEventType.HeroStarHandBookPoint]: [args: readonly unknown[] | undefined];
  [EHeroEventType.HeroModuleInfoAllGet]: [];
  [EHeroEventType.HeroAwawkSuccess]: [];
  [EHeroEventType.CommonInfoUpdate]: [];
  [EHeroEventType.PlayHandBookRewardAnim]: [from: Point, num: string];
  [EHeroEventType.NormalPutDown]: [uuid: string];
  [EHeroEventType.RebornPutDown]: [uuid: string];
  [EHeroEventType.ChangePutDown]: [uuid: string, replacedBy: string];
  [EHeroEventType.NormalPutOn]: [uuid: string];
  [EHeroEventType.TeamMapChangePutDown]: [uuid: string, uuidBefore: string, replacedBy: string];
  [EHeroEventType.TeamMapPutOn]: [uuid: string, mapUuid: string];
  [EHeroEventType.RefreshFormationViewModel]: [];
  [EHeroEventType.GearUpdate]: [];
}
