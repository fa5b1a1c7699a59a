interface Guild {
  /** Whether the player is in one. */
  isMember(): boolean;
  /** Of the guild with this id. */
  hasApplied(guildId: number): boolean;
  /** Tells whether there is such a guild that can be joined, perhaps once the server has said so. */
  lookFor(guildId: number, tell: (isThere: boolean) => void): void;
  apply(guildId: number): void;
}

/**
 * What the chat asks of friends and guilds. Each feature puts itself in; until then the answer is no. Whoever joins or
 * leaves a guild calls `ChatModule.Ins.changeGuild()`.
 */
export const chatTies: { isBlocked(playerId: number): boolean; guild: Guild } = {
  /** Whether the player wants to read nothing of another one. */
  isBlocked: () => false,
  guild: {
    isMember: () => false,
    hasApplied: () => false,
    lookFor: (_, tell) => tell(false),
    apply: () => {},
  },
};
