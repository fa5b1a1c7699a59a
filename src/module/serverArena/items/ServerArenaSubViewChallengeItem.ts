import { SeasonArenaChallengeItem } from '#module/season_arena/components/SeasonArenaChallengeItem';

/** An opponent from any server. */
export class ServerArenaSubViewChallengeItem extends SeasonArenaChallengeItem {}
