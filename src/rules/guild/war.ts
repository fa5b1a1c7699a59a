/** So many guilds form a zone, and each fights with each. */
export const WAR_ZONE = 8;
/** What a fighter brings along: a victory costs one of them, a defeat all. */
export const WAR_POINTS = 3;
/** What a won round is worth to a guild, besides one for each road. */
export const WAR_VICTORY = 3;
/** The hour at which the post brings the rewards. */
export const WAR_POST = 21;
