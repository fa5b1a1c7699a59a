/** Data about battles that are saved on the device: none yet. */
export class BattleCacheVo {}
