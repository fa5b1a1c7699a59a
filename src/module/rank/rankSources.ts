import type { TargetReward } from './RankTab';

const noRewards = (): readonly TargetReward[] => [];

/** Data of other features for their rankings. Each feature replaces its own functions. */
export const rankSources = {
  /** `WarKind` of the guild's zone. */
  guildWarType: (): number | undefined => undefined,
  /** `ArenaZone` */
  serverArenaType: (): number | undefined => undefined,
  trialBossRewards: noRewards,
  serverBossRewards: noRewards,
  challengeRewards: noRewards,
};
