import { List } from '#runtime/List';
import { StreamMgr } from '#runtime/StreamMgr';

/** What the device keeps of the tutorial for a player. */
export class GuideCacheInfo {
  /** Events of the adventure that have come. */
  adventureEventRecord = new List<number>();
}

StreamMgr.register(GuideCacheInfo);
