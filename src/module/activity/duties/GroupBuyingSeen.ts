import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { any, columns, list, record, whole } from '#rules/activities/reading';
import { ActivityModule } from '../ActivityModule';

const KEY = 'Act342Red_';
const config = columns(any, { tiers: list(columns({ code: whole }, any, any, any, { buyers: whole })) });
const data = record({ buyCount: whole });

/** Each run begins anew with the same gifts: what was seen of them stands beside its end. */
const runOf = (code: number): number => ActivityModule.Ins.getInfo(code)?.endDt ?? 0;

/** The gifts of a group purchase that the player has reached. */
function reached(code: number): number[] | undefined {
  const part = ActivityModule.Ins.read(code, { config, data });
  return part?.config.tiers.filter(({ buyers }) => buyers <= part.data.buyCount).map(({ code }) => code);
}

/** Gifts that were reached since the player last looked at them light a dot, those that he has seen don't. */
export const hasNewGroupGift = (code: number): boolean => {
  const seen = list(whole)(UserCacheMgr.Ins.getData(KEY + code));
  const isOfNow = seen.includes(runOf(code));
  return reached(code)?.some((gift) => !isOfNow || !seen.includes(gift)) ?? false;
};

/** He has looked at them. */
export function confirmGroupGifts(code: number): void {
  const gifts = reached(code);
  if (!gifts) return;
  UserCacheMgr.Ins.saveData(KEY + code, [...gifts, runOf(code)]);
  ActivityModule.Ins.updateDot(code);
}
