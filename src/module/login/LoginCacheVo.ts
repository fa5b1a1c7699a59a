import { StreamMgr } from '#runtime/StreamMgr';

export enum GuideChoice {
  None = 0,
  Play = 1,
  Skip = 2,
}

/** The player's choices on the login screen, saved for the next start. */
export class LoginCacheVo {
  skipGuide = GuideChoice.None;
}

StreamMgr.register(LoginCacheVo);
