export { PromotionState } from '#rules/ladder/levels';

/** Phases of the ladder's seasons. */
export enum QualifyingStage {
  /** The first season hasn't begun yet. */
  Unopen = 0,
  Open = 1,
  /** Break between two seasons. */
  WaitOpen = 2,
}

/** Message of a player's card that was opened from the ladder, where pets can't be caught. */
export const QualifyingBlockArrestTips = '排位赛内无法抓捕宠物';

/** Minimum seconds of the search for an opponent. */
export const MATCH_ANIM_TIME = 1.5;
/** Seconds from the end of the search until the match begins by itself. */
export const AUTO_CLOSE_TIME = 5;
