/**
 * Only members of a guild come to its laboratory, where artifacts, toys and heroes change. The guild's store puts its
 * answer in, and has their dots tested anew when it changes.
 */
export const reformNeeds = { isInGuild: (): boolean => false };
