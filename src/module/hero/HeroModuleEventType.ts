import type { Point } from '#engine/math/geometry';

/** Events of the hero store. */
export enum EHeroEventType {
  HeroListUpdate = 1,
  /** A hero of the main team has changed, joined or left. */
  OnFormationHeroInfoUpdate = 2,
  UpdateHeroHistory = 3,
  /** The star score of the handbooks has changed. */
  HeroStarHandBookReward = 4,
  /** The handbook's record of claimed points has been updated; carries the arguments of the request. */
  HeroStarHandBookPoint = 5,
  /** Both the heroes and their history have arrived since the login. */
  HeroModuleInfoAllGet = 6,
  /** Dispatched while the store still holds the hero's record from before the awakening. */
  HeroAwawkSuccess = 7,
  CommonInfoUpdate = 8,
  /** Star points have been claimed and fly from a point on the screen to the score. */
  PlayHandBookRewardAnim = 9,
  NormalPutDown = 10,
  RebornPutDown = 11,
  ChangePutDown = 12,
  NormalPutOn = 13,
  TeamMapChangePutDown = 14,
  TeamMapPutOn = 15,
  RefreshFormationViewModel = 16,
  /** The gear of heroes has changed. Dispatched by the stores of that gear. */
  GearUpdate = 17,
}

/** Arguments of each event. */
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
