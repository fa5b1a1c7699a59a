import type { TargetReward } from './RankTab';

const none = (): readonly TargetReward[] => [];

/** What the rankings of a feature ask of it. Each feature puts its own in. */
export const rankSources = {
  /** `GuildWarType_Guild_Enum` of the guild's zone. */
  guildWarType: (): number | undefined => undefined,
  /** `ServerArenaType_Common_Enum` */
  serverArenaType: (): number | undefined => undefined,
  trialBossRewards: none,
  serverBossRewards: none,
  challengeRewards: none,
};
