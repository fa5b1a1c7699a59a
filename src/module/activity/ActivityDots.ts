import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { NoticeType } from '#module/notice/NoticeType';
import { ActivityType } from '#proxy/proto/ActivityProto';
import type { ActivityRule } from '#rules/activities/activityRule';
import { ActivityConfig } from './ActivityConfig';
import type { ActivityLocks } from './ActivityLocks';
import type { ActivityRecords } from './ActivityRecords';

/** What lights the red dots of activities and of their entrances. */
export class ActivityDots {
  constructor(
    private readonly store: Pick<ActivityRecords, 'read'>,
    private readonly locks: ActivityLocks,
  ) {}

  /** The dots that hang together, whatever runs. */
  link(): void {
    const { Limit_Activities, Entrance_Arrow, ACTIVITY_ERANCE } = NoticeType;
    const notices = NoticeMgr.Ins;
    notices.setChildType(Limit_Activities, [ACTIVITY_ERANCE[2], ACTIVITY_ERANCE[3]]);
    const sevenDays = NoticeType.makeActivityType(ActivityType.SevenLoginDay);
    notices.setChildType(Entrance_Arrow, [Limit_Activities, ACTIVITY_ERANCE[1], sevenDays]);
  }

  /** The dot of an activity that was announced. */
  register(code: number, entrance: number): void {
    const dot = NoticeType.makeActivityType(code);
    if (entrance > 0) NoticeMgr.Ins.setChildType(NoticeType.ACTIVITY_ERANCE[entrance], dot);
    const config = ActivityConfig.Ins.getConfig(code);
    const { moduleInfo, rule } = config ?? {};
    const test = moduleInfo?.noticeFunc ?? (rule?.ready && ((which: number) => this.hasReady(which, rule)));
    if (test) {
      const check = (told: unknown) => {
        const which = Number(told) || code;
        return !this.locks.isEntranceLocked(entrance) && !this.locks.isLocked(which) && test(which);
      };
      NoticeMgr.Ins.registerCB(dot, check, this);
    }
    config?.setNoticeTree?.(code);
  }

  update(code: number): void {
    NoticeMgr.Ins.updateNotice(NoticeType.makeActivityType(code), code);
  }

  private hasReady(code: number, rule: ActivityRule<never, never>): boolean {
    const part = this.store.read(code, rule);
    if (!part || !rule.ready) return false;
    for (const _ of rule.ready(part.config, part.data)) return true;
    return false;
  }
}
