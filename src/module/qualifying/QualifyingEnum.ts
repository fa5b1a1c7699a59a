export { PromotionState } from '#rules/ladder/levels';

/** Where the seasons stand. */
export enum QualifyingStage {
  /** The first one is still to come. */
  Unopen = 0,
  Open = 1,
  /** The rest between two of them. */
  WaitOpen = 2,
}

/** What a player's card says in place of catching his pet, where the ladder has opened it. */
export const QualifyingBlockArrestTips = '排位赛内无法抓捕宠物';

/** Seconds until an opponent is found, and from then until the match begins by itself. */
export const [MATCH_ANIM_TIME, AUTO_CLOSE_TIME] = [1.5, 5];
