import type { TargetReward } from './RankTab';

const none = (): readonly TargetReward[] => [];

/** What the rankings of a feature ask of it. Each feature puts its own in. */
export const rankSources = {
  /** `WarKind` of the guild's zone. */
  guildWarType: (): number | undefined => undefined,
  /** `ArenaZone` */
  serverArenaType: (): number | undefined => undefined,
  trialBossRewards: none,
  serverBossRewards: none,
  challengeRewards: none,
};
