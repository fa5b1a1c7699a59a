import { UnlockLO } from '#config/table/guide';
import { ACTIVITY_ENTRANCE_MODULE } from '#core/constant/gameCodes';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';

/** Offset from an activity's code to its feature number in the tables of unlocks and help texts. */
export const FEATURE_OFFSET = 100_000;

const isOpen = (feature: number) => UnlockMgr.Ins.checkPass(feature).allow;

/** Which entrances and activities are unlocked for the player. They stay unlocked until the player leaves the game. */
export class ActivityLocks {
  private readonly entrances = new Map<number, boolean>();
  /** Only activities with an unlock condition. */
  private readonly activities = new Map<number, boolean>();

  reset(): void {
    this.activities.clear();
    for (const [entrance, feature] of Object.entries(ACTIVITY_ENTRANCE_MODULE)) {
      this.entrances.set(Number(entrance), isOpen(feature));
    }
  }

  /** Called when an activity is announced. */
  add(code: number): void {
    const feature = code + FEATURE_OFFSET;
    if (UnlockLO.get(feature) && !this.activities.has(code)) this.activities.set(code, isOpen(feature));
  }

  isEntranceLocked(entrance: number): boolean {
    return this.entrances.get(entrance) === false;
  }

  isLocked(code: number): boolean {
    return this.activities.get(code) === false;
  }

  /** Checks the conditions again, and returns what they have unlocked. */
  update(): { entrances: number[]; activities: number[] } {
    const opened = (locks: Map<number, boolean>, featureOf: (key: number) => number) =>
      [...locks].flatMap(([key, wasOpen]) => {
        if (wasOpen || !isOpen(featureOf(key))) return [];
        locks.set(key, true);
        return [key];
      });
    const features = ACTIVITY_ENTRANCE_MODULE as Readonly<Record<number, number>>;
    return {
      entrances: opened(this.entrances, (entrance) => features[entrance]),
      activities: opened(this.activities, (code) => code + FEATURE_OFFSET),
    };
  }
}
