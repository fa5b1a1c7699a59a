import { FishLO } from '#config/table/fishing';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { Dictionary } from '#runtime/Dictionary';
import { FishingHostSwitchType } from './FishingEnum';

const CACHE = 'FishingHost';

const settings = () => UserCacheMgr.Ins.getData(CACHE, Dictionary<number, number>) ?? new Dictionary();

/** From this quality on auto fishing leaves a catch to the player; 0: it decides on all of them. */
export const hostFilter = {
  get color(): number {
    return settings().get(FishingHostSwitchType.ColorType) ?? 0;
  },
  set color(value: number) {
    UserCacheMgr.Ins.saveData(CACHE, settings().add(FishingHostSwitchType.ColorType, value));
  },

  isForPlayer(fishCode: number): boolean {
    const { color } = hostFilter;
    return color > 0 && (FishLO.get(fishCode)?.color ?? 0) >= color;
  },
};
