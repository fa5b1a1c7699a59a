import { FishLO } from '#config/table/fishing';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { Dictionary } from '#runtime/Dictionary';
import { FishingHostSwitchType } from './FishingEnum';

const CACHE_KEY = 'FishingHost';

const settings = () => UserCacheMgr.Ins.getData(CACHE_KEY, Dictionary<number, number>) ?? new Dictionary();

/** Filter of auto fishing: catches of at least this quality are left to the player. 0 leaves none. */
export const hostFilter = {
  get color(): number {
    return settings().get(FishingHostSwitchType.ColorType) ?? 0;
  },
  set color(value: number) {
    UserCacheMgr.Ins.saveData(CACHE_KEY, settings().add(FishingHostSwitchType.ColorType, value));
  },

  isForPlayer(fishCode: number): boolean {
    const { color } = hostFilter;
    return color > 0 && (FishLO.get(fishCode)?.color ?? 0) >= color;
  },
};
