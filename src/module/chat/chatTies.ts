interface Guild {
  /** Whether the player is in a guild. */
  isMember(): boolean;
  /** Whether the player has applied to this guild. */
  hasApplied(guildId: number): boolean;
  /** Tells whether the guild exists and can be joined, if need be after asking the server. */
  lookFor(guildId: number, tell: (isThere: boolean) => void): void;
  apply(guildId: number): void;
}

/**
 * What the chat needs to know from friends and guilds. Those features replace these defaults. The guild feature also
 * calls `ChatModule.Ins.changeGuild()` when the player joins or leaves a guild.
 */
export const chatTies: { isBlocked(playerId: number): boolean; guild: Guild } = {
  /** Whether the player has blocked another player. */
  isBlocked: () => false,
  guild: {
    isMember: () => false,
    hasApplied: () => false,
    lookFor: (_, tell) => tell(false),
    apply: () => {},
  },
};
