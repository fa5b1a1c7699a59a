/** What battles keep for the player from run to run: nothing yet. */
export class BattleCacheVo {}
