import { ConstLO } from '#config/table/ConstLO';
import { PerformType } from '#core/constant/ClientEnum';
import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BTN_ID } from '#module/main/MainBtnConfig';
import { NoticeType } from '#module/notice/NoticeType';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { Feature } from '#proxy/proto/CommonProto';
import { any, columns, flag, list, type Reader, record, whole } from '#rules/activities/reading';
import { i18n } from '#runtime/i18n';
import { tryReadJson } from '#runtime/tryReadJson';
import { ActivityModule } from './ActivityModule';
import { addActivityButton, addEntranceButton } from './activityButtons';
import { titleOf } from './base/activityPictures';

const icon = (name: string) => `hangup/ui/common_icon_${name}`;
const now = () => TimerManager.getServerTime();
const ids = list(whole);

/** Reads an activity's records; undefined until they have arrived. */
function readRecords<C, D>(
  code: number,
  config: Reader<C, unknown>,
  data: Reader<D, unknown>,
): { config: C; data: D } | undefined {
  return ActivityModule.Ins.read(code, { config, data });
}

const isOpen = (code: number) => ActivityModule.Ins.isOpen(code);

// --- entrances ---

addEntranceButton(BTN_ID.CYCLE_ACTIVITY, Entrance.CYCLE, {
  label: '限时活动',
  icon: icon('xshd'),
  noticeType: NoticeType.Limit_Activities,
  timerFunc: undefined,
});
addEntranceButton(BTN_ID.FIX_ACTIVITY, Entrance.FIX, {
  label: '精彩福利',
  icon: icon('thhd'),
  timerFunc: undefined,
});

/** Festivals whose button takes its label and icon from the data tables. */
const holidays = [
  [BTN_ID.Holiday, Entrance.COMMON, 'HolidayEntrance'],
  [BTN_ID.Holiday2, Entrance.COMMON2, 'HolidayEntrance2'],
  [BTN_ID.Holiday3, Entrance.COMMON3, 'HolidayEntrance3'],
  [BTN_ID.Holiday4, Entrance.COMMON4, 'HolidayEntrance4'],
] as const;
for (const [id, entrance, key] of holidays) {
  const face = () => tryReadJson<readonly string[]>(ConstLO.get(key)?.constValue) ?? [];
  addEntranceButton(id, entrance, {
    iconFunc: () => (face()[0] ? ResPathUtils.getShuzhiPath(face()[0]) : icon('geqd')),
    labelFunc: () => i18n(face()[1] || '节日庆典'),
  });
}

/** Festivals whose activities are entered from a screen of their own. */
const festivals = [
  [BTN_ID.ActivityMidAutumn, ActivityType.CutDownTrees, '中秋佳节', 'zqjj', 'ActMidAutumnEntrance'],
  [BTN_ID.ActivityLantern, ActivityType.LanternPray, '元宵佳节', 'yxhd', 'ActLanternEntrance'],
] as const;
for (const [id, code, label, name, view] of festivals) {
  addActivityButton(id, code, {
    label,
    icon: icon(name),
    unlockModule: Feature.Activity,
    noticeType:
      code === ActivityType.CutDownTrees
        ? NoticeType.ACT_MIDAUTUMN_ENTRANCE
        : NoticeType.ACT_LANTERN_ENTRANCE,
    clickFunc: () => UIMgr.Ins.open(view, UILayerType.View),
  });
}

// --- activities with a button of their own ---

/** `least`: sum that a player must have paid to see the button. */
const invitations = list(columns(any, { least: whole }));
addActivityButton(BTN_ID.ACTIVITY_USER_NAME_RECHARGE, ActivityType.UserNameRecharge, {
  label: '尊享活动',
  icon: icon('zgfw'),
  timerFunc: undefined,
  isOpenFunc() {
    const code = ActivityType.UserNameRecharge;
    const part = isOpen(code) && readRecords(code, any, record({ targeted: ids, amount: whole }));
    const switches = [PerformType.BindPhone, PerformType.BindPhoneBySdk];
    if (!part || !switches.some((type) => SDKMgr.Ins.getPerformConfig(type, true))) return false;
    const [{ least = 0 } = {}] = invitations(ActivityModule.Ins.lastInfo(code)?.content);
    return !part.data.targeted.length && part.data.amount >= least;
  },
});
addActivityButton(BTN_ID.FIRST_RECHARGE, ActivityType.FirstRecharge, {
  labelFunc: () => i18n(titleOf(ActivityType.FirstRecharge) ?? ''),
  icon: icon('sccz'),
  timerFunc: undefined,
  isOpenFunc() {
    const part = readRecords(ActivityType.FirstRecharge, list(any), record({ rewardTargeted: list(any) }));
    return (
      isOpen(ActivityType.FirstRecharge) && !!part && part.data.rewardTargeted.length < part.config.length
    );
  },
});
addActivityButton(BTN_ID.Activity2, ActivityType.CareerGift, {
  label: '首充特惠',
  // The usual picture for first purchases is on the button beside it.
  icon: 'icon/bouquet',
  noticeType: 0,
  timerFunc: undefined,
  // Offered after the first purchase only.
  isOpenFunc: () =>
    !!readRecords(ActivityType.Newfirstrecharge, any, record({ lDt: whole }))?.data.lDt &&
    isOpen(ActivityType.CareerGift),
});
addActivityButton(BTN_ID.Activity345, ActivityType.Newfirstrecharge, {
  label: '首次充值',
  icon: icon('scrk'),
  timerFunc: undefined,
  isOpenFunc() {
    const days = record({ oneisget: flag, twoisget: flag, threeisget: flag });
    const taken = readRecords(ActivityType.Newfirstrecharge, any, days)?.data;
    return isOpen(ActivityType.Newfirstrecharge) && !!taken && Object.values(taken).includes(false);
  },
});
addActivityButton(BTN_ID.Activity334, ActivityType.PassGift, {
  label: '限时乐惠',
  icon: icon('xslh'),
  noticeType: 0,
  isOpenFunc() {
    const data = readRecords(ActivityType.PassGift, any, record({ timeLimit: any, targeted: ids }))?.data;
    const gifts = Object.entries((data?.timeLimit ?? {}) as Record<string, { endDt?: unknown } | undefined>);
    const waits = gifts.some(
      ([id, gift]) => !data?.targeted.includes(Number(id)) && whole(gift?.endDt) >= now(),
    );
    return waits && isOpen(ActivityType.PassGift);
  },
});
addActivityButton(BTN_ID.Activity32, ActivityType.NoRechargeGift, {
  label: '幸运礼包',
  icon: icon('xylb'),
  noticeType: 0,
});
addActivityButton(BTN_ID.Activity12, ActivityType.SevenLoginDay, {
  label: '七日签到',
  icon: icon('qrqd'),
  timerFunc: undefined,
  isOpenFunc() {
    const tasks = record({ tasks: list(record({ code: whole, targeted: flag })) });
    const days = columns(any, { days: list(columns({ code: whole })) });
    const part = readRecords(ActivityType.SevenLoginDay, days, tasks);
    if (!part || !isOpen(ActivityType.SevenLoginDay)) return false;
    return part.config.days.some(({ code }) =>
      part.data.tasks.some((task) => task.code === code && !task.targeted),
    );
  },
});
addActivityButton(BTN_ID.Activity5, ActivityType.HangUpSystemWarOrder, {
  label: '通关战令',
  icon: icon('tgzl'),
  noticeType: NoticeType.Act5_Entrance,
});
addActivityButton(BTN_ID.Activity341, ActivityType.SmallGift, {
  label: '每日特惠',
  icon: icon('mrth'),
  noticeType: 0,
  unlockModule: Feature.Activity,
  isOpenFunc() {
    const part = readRecords(
      ActivityType.SmallGift,
      list(columns({ code: whole })),
      record({ targeted: ids }),
    );
    return (
      isOpen(ActivityType.SmallGift) && !!part?.config.some(({ code }) => !part.data.targeted.includes(code))
    );
  },
});
