import { StreamMgr } from '#runtime/StreamMgr';

export enum GuideChoice {
  None = 0,
  Play = 1,
  Skip = 2,
}

/** What the player has chosen on the login screen, for the next time. */
export class LoginCacheVo {
  skipGuide = GuideChoice.None;
}

StreamMgr.register(LoginCacheVo);
