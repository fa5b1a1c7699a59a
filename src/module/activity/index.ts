import { offlineTimeSale } from '#module/hangup/offlineTimeSale';
import { toastTargets } from '#module/task/toastTargets';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { any, list, record, row, whole } from '#rules/activities/reading';
import { ActivityModule } from './ActivityModule';
import './mainButtons';
import './viewless';
import './views';

toastTargets.openActivity = (code) => ActivityModule.Ins.openViewByCode(code);

const moreTime = { config: any, data: record({ targeted: list(row(whole)) }) };
offlineTimeSale.current = () => {
  const info = ActivityModule.Ins.getInfo(ActivityType.HangUpGain);
  const part = ActivityModule.Ins.read(ActivityType.HangUpGain, moreTime);
  if (!info || !part) return undefined;
  return { endDt: info.endDt, content: info.content, bought: part.data.targeted.map(([code]) => code) };
};
