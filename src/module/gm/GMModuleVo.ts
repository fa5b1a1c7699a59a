import { List } from '#runtime/List';
import { StreamMgr } from '#runtime/StreamMgr';

/** What the device keeps of the console for a player. */
export class GMModuleVo {
  /** JSON: the texts that were typed last, by their keys. */
  commandCache = '';
  /** Commands of the first tab, by their captions. */
  favourites = new List<string>();
}

StreamMgr.register(GMModuleVo, { favourites: 'string' });
