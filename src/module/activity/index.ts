import { TimerManager } from '#core/utils/time/TimerManager';
import { offlineTimeSale } from '#module/hangup/offlineTimeSale';
import { unlockFacts } from '#module/player/unlockRules';
import { toastTargets } from '#module/task/toastTargets';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { any, columns, list, record, whole } from '#rules/activities/reading';
import { ActivityModule } from './ActivityModule';
import './mainButtons';
import './viewless';
import './views';

// Not `isOpen`, because that would check the activity's own unlock condition.
unlockFacts.isActivityRunning = (code) =>
  (ActivityModule.Ins.lastInfo(code)?.endDt ?? 0) >= TimerManager.getServerTime();
toastTargets.openActivity = (code) => ActivityModule.Ins.openViewByCode(code);

const moreTime = { config: any, data: record({ targeted: list(columns({ code: whole })) }) };
offlineTimeSale.current = () => {
  const info = ActivityModule.Ins.lastInfo(ActivityType.HangUpGain);
  const part = ActivityModule.Ins.read(ActivityType.HangUpGain, moreTime);
  if (!info || !part) return undefined;
  return { endDt: info.endDt, content: info.content, bought: part.data.targeted.map(({ code }) => code) };
};
