import { ServerClock } from '../ServerClock';
import { DAY, ServerDate } from '../ServerDate';
import type { DailyHours } from './dailyHours';

/** Opening hours of an entrance, and callbacks for its opening and closing. */
export interface EntranceConfig {
  /** Undefined when the entrance has no hours at present. */
  constTime(): DailyHours | undefined;
  /** Whole days that must have passed since the server opened. */
  needServerDay?(): number;
  OpenFunction?(): void;
  CloseFunction?(): void;
}

/** The entrances with hours, by module key. Features add their own. */
export const ENTRANCE_CONFIG = new Map<string | number, EntranceConfig>();

interface EntranceWindow {
  module: string | number;
  beginTime: number;
  endTime: number;
  OpenFunction: EntranceConfig['OpenFunction'];
  CloseFunction: EntranceConfig['CloseFunction'];
  hasOpen: boolean;
}

/** Opens and closes today's entrances, one after another. Times are shifted ones. */
export class EntranceWindows {
  private windows: EntranceWindow[] = [];
  /** The current time: counted by the ticks, and corrected by the clock every ten seconds. */
  private seconds = 0;

  /** Lists the windows that haven't ended today. */
  update(): void {
    this.setSeconds();
    this.windows = [];
    const date = new ServerDate();
    for (const [module, config] of ENTRANCE_CONFIG) {
      const [openTime, endTime, weekdays] = config.constTime() ?? [];
      if (!openTime || !endTime || !isOldEnough(config)) continue;
      if (weekdays?.length && !weekdays.some((day) => (day || 7) === date.weekday)) continue;
      const endTimeDt = date.at(endTime);
      if (endTimeDt <= date.time) continue;
      const { OpenFunction, CloseFunction } = config;
      this.windows.push({
        module,
        beginTime: date.at(openTime),
        endTime: endTimeDt,
        OpenFunction,
        CloseFunction,
        hasOpen: false,
      });
    }
    this.windows.sort((a, b) => a.beginTime - b.beginTime);
  }

  /** Called every second. Only the first window is checked. */
  tick(): void {
    this.seconds++;
    const first = this.windows[0];
    if (first && !first.hasOpen && first.beginTime <= this.seconds && this.seconds <= first.endTime) {
      first.hasOpen = true;
      first.OpenFunction?.();
    } else if (first && this.seconds >= first.endTime) {
      this.windows.shift();
      first.CloseFunction?.();
    }
    if (this.seconds % 10 === 0) this.setSeconds();
  }

  private setSeconds(): void {
    this.seconds = ServerClock.Ins.serverTime(false) - 1;
  }
}

function isOldEnough({ needServerDay }: EntranceConfig): boolean {
  if (!needServerDay) return true;
  const { serverOpenDt } = ServerClock.Ins;
  return serverOpenDt > 0 && ServerClock.Ins.serverTime() - serverOpenDt >= needServerDay() * DAY;
}
