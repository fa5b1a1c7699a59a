import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { NoticeType } from '#module/notice/NoticeType';
import { ActivityType } from '#proxy/proto/ActivityProto';
import type { ActivityRule } from '#rules/activities/activityRule';
import { ActivityConfig } from './ActivityConfig';
import { tabBarOf } from './ActivityEntranceTabBarConfig';
import type { ActivityLocks } from './ActivityLocks';
import type { ActivityRecords } from './ActivityRecords';

/** The dot for what is ready in this activity alone. With several behind one icon that is the dot of its tab. */
function ownDot(code: number): number {
  const bar = tabBarOf(code);
  return bar?.notice[bar.codeIndex.indexOf(code)] ?? NoticeType.makeActivityType(code);
}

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

  /** The dot of an activity that was announced. One that stands behind another's icon lights that, too. */
  register(code: number, entrance: number): void {
    const dot = NoticeType.makeActivityType(code);
    if (entrance > 0) NoticeMgr.Ins.setChildType(NoticeType.ACTIVITY_ERANCE[entrance], dot);
    const config = ActivityConfig.Ins.getConfig(code);
    const own = ownDot(code);
    const [firstTab] = tabBarOf(code)?.codeIndex ?? [];
    const icon = firstTab ?? config?.host ?? code;
    if (icon !== code)
      NoticeMgr.Ins.setChildType(firstTab ? NoticeType.makeActivityType(icon) : ownDot(icon), dot);
    if (own !== dot) NoticeMgr.Ins.setChildType(dot, own);
    const { moduleInfo, rule } = config ?? {};
    const test = moduleInfo?.noticeFunc ?? (rule?.ready && ((which: number) => this.hasReady(which, rule)));
    if (test) {
      const check = (told: unknown) => {
        const which = Number(told) || code;
        const isLocked = [which, icon].some((one) => this.locks.isLocked(one));
        return !isLocked && !this.locks.isEntranceLocked(entrance) && test(which);
      };
      NoticeMgr.Ins.registerCB(own, check, this);
    }
    config?.setNoticeTree?.(code);
  }

  update(code: number): void {
    NoticeMgr.Ins.updateNotice(ownDot(code), code);
  }

  private hasReady(code: number, rule: ActivityRule<never, never>): boolean {
    const part = this.store.read(code, rule);
    if (!part || !rule.ready) return false;
    for (const _ of rule.ready(part.config, part.data)) return true;
    return false;
  }
}
