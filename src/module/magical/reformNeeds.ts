/**
 * Artifacts, toys and heroes are reformed in the guild's laboratory, which only its members can enter. The guild's
 * store replaces this function, and updates the red dots when the player joins or leaves a guild.
 */
export const reformNeeds = { isInGuild: (): boolean => false };
