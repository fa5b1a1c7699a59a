import { List } from '#runtime/List';
import { StreamMgr } from '#runtime/StreamMgr';

/** The console's data of a player, saved on the device. */
export class GMModuleVo {
  /** JSON object with the last typed texts, by their keys. */
  commandCache = '';
  /** Captions of the commands on the tab of favourites. */
  favourites = new List<string>();
}

StreamMgr.register(GMModuleVo, { favourites: 'string' });
