import { List } from '#runtime/List';
import { StreamMgr } from '#runtime/StreamMgr';

/** Data of the tutorial that the device stores for a player. */
export class GuideCacheInfo {
  /** Ids of the adventure's events that have occurred. */
  adventureEventRecord = new List<number>();
}

StreamMgr.register(GuideCacheInfo);
