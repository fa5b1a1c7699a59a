/** A listener gets the host's record as first value. */
export enum SDKMgrEvents {
  InitCB = 0,
  LoginCB = 1,
  /** [{ code }] */
  LogoutCB = 2,
  /** [{ payResult }] */
  PayCB = 3,
  SdkLoginSucc = 4,
  /** [message] */
  SdkLoginFaild = 5,
  XYXCB = 6,
  /** A hero has reached a milestone that deserves a review of the game. */
  GuideComments = 7,
  AdLoadDone = 8,
  /** [advert record] */
  AdWatchDone = 9,
}

/** The milestones that ask for a review. */
export enum GuideCommentsType {
  PetSectionLevel = 1,
  PetStarLevelOfRedQuality = 2,
}
