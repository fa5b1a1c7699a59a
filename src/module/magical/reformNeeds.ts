/**
 * Only members of a guild reform their artifacts. The guild's store puts its answer in, and calls `updateReformDots` of
 * the artifact store when it changes.
 */
export const reformNeeds = { isInGuild: (): boolean => false };
