import type { AdvertRecord } from './SdkInterface';

export enum SDKMgrEvents {
  InitCB = 0,
  LoginCB = 1,
  LogoutCB = 2,
  PayCB = 3,
  SdkLoginSucc = 4,
  SdkLoginFaild = 5,
  XYXCB = 6,
  /** A hero has reached a milestone that deserves a review of the game. */
  GuideComments = 7,
  AdLoadDone = 8,
  AdWatchDone = 9,
}

/** A successful login, as the host's SDK reports it. */
export interface SdkLogin {
  s_uid: string | number;
  verify_token?: string;
  ext?: Record<string, unknown>;
  cch_id?: string;
  app_id?: string;
  package_id?: string;
}

export interface SDKEvents {
  [SDKMgrEvents.InitCB]: [];
  [SDKMgrEvents.LoginCB]: [login: SdkLogin];
  [SDKMgrEvents.LogoutCB]: [{ code: number }];
  /** Below 0 the payment has failed. */
  [SDKMgrEvents.PayCB]: [{ payResult?: number }];
  [SDKMgrEvents.SdkLoginSucc]: [];
  [SDKMgrEvents.SdkLoginFaild]: [message?: unknown];
  [SDKMgrEvents.XYXCB]: [status: Record<string, unknown>];
  [SDKMgrEvents.GuideComments]: [];
  [SDKMgrEvents.AdLoadDone]: [];
  [SDKMgrEvents.AdWatchDone]: [advert: AdvertRecord];
}

/** The milestones that ask for a review. */
export enum GuideCommentsType {
  PetSectionLevel = 1,
  PetStarLevelOfRedQuality = 2,
}
