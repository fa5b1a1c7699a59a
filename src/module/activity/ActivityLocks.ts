import { UnlockLO } from '#config/table/guide';
import { ACTIVITY_ENTRANCE_MODULE } from '#core/constant/gameCodes';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';

/** Under this number the tables know an activity's help and what opens it. */
export const FIRST_FEATURE = 100_000;

const isOpen = (feature: number) => UnlockMgr.Ins.checkPass(feature).allow;

/** Which entrances and activities the player has reached. What has opened stays so until he leaves. */
export class ActivityLocks {
  private readonly entrances = new Map<number, boolean>();
  /** Only those that something must open. */
  private readonly activities = new Map<number, boolean>();

  reset(): void {
    this.activities.clear();
    for (const [entrance, feature] of Object.entries(ACTIVITY_ENTRANCE_MODULE)) {
      this.entrances.set(Number(entrance), isOpen(feature));
    }
  }

  /** It was announced. */
  add(code: number): void {
    const feature = code + FIRST_FEATURE;
    if (UnlockLO.get(feature) && !this.activities.has(code)) this.activities.set(code, isOpen(feature));
  }

  isEntranceLocked(entrance: number): boolean {
    return this.entrances.get(entrance) === false;
  }

  isLocked(code: number): boolean {
    return this.activities.get(code) === false;
  }

  /** Something may have opened; answers what has. */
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
      activities: opened(this.activities, (code) => code + FIRST_FEATURE),
    };
  }
}
