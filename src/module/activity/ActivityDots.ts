import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { NoticeType } from '#module/notice/NoticeType';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { dueIn } from '#rules/activities/activityRule';
import { ActivityConfig } from './ActivityConfig';
import { tabBarOf } from './ActivityEntranceTabBarConfig';
import type { ActivityLocks } from './ActivityLocks';
import type { ActivityRecords } from './ActivityRecords';

/** Red dot of this activity alone. */
export const ownDot = (code: number): number => ActivityConfig.Ins.getConfig(code)?.tabDot ?? pageDot(code);

/** Red dot of the activity's page. Where several activities share an icon, that is the dot of its tab. */
function pageDot(code: number): number {
  const bar = tabBarOf(code);
  return bar?.notice[bar.codeIndex.indexOf(code)] ?? NoticeType.makeActivityType(code);
}

/** Links and updates the red dots of activities and of their entrances. */
export class ActivityDots {
  constructor(
    private readonly store: Pick<ActivityRecords, 'read'>,
    private readonly locks: ActivityLocks,
  ) {}

  /** Links the dots of the entrances, which don't depend on the running activities. */
  link(): void {
    const { Limit_Activities, Entrance_Arrow, ACTIVITY_ERANCE } = NoticeType;
    const notices = NoticeMgr.Ins;
    notices.setChildType(Limit_Activities, [ACTIVITY_ERANCE[2], ACTIVITY_ERANCE[3]]);
    const sevenDays = NoticeType.makeActivityType(ActivityType.SevenLoginDay);
    notices.setChildType(Entrance_Arrow, [Limit_Activities, ACTIVITY_ERANCE[1], sevenDays]);
  }

  /** Links the dot of an announced activity to its entrance, and to the icon of the activity that shows it. */
  register(code: number, entrance: number): void {
    const dot = NoticeType.makeActivityType(code);
    if (entrance > 0) NoticeMgr.Ins.setChildType(NoticeType.ACTIVITY_ERANCE[entrance], dot);
    const config = ActivityConfig.Ins.getConfig(code);
    const checkedDot = ownDot(code);
    const [firstTab] = tabBarOf(code)?.codeIndex ?? [];
    const icon = firstTab ?? config?.host ?? code;
    if (icon !== code)
      NoticeMgr.Ins.setChildType(firstTab ? NoticeType.makeActivityType(icon) : pageDot(icon), dot);
    if (checkedDot !== dot) NoticeMgr.Ins.setChildType(dot, checkedDot);
    const { moduleInfo, rule } = config ?? {};
    const test =
      moduleInfo?.noticeFunc ??
      (rule?.ready && ((activity: number) => dueIn(rule, this.store.read(activity, rule)).length > 0));
    if (test) {
      const check = (updatedCode: unknown) => {
        const checkedCode = Number(updatedCode) || code;
        const isLocked = this.locks.isLocked(checkedCode) || this.locks.isLocked(icon);
        return !isLocked && !this.locks.isEntranceLocked(entrance) && test(checkedCode);
      };
      NoticeMgr.Ins.registerCB(checkedDot, check, this);
    }
    config?.setNoticeTree?.(code);
  }

  update(code: number): void {
    NoticeMgr.Ins.updateNotice(ownDot(code), code);
  }
}
