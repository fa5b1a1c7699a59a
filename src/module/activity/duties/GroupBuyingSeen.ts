import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { any, columns, list, record, whole } from '#rules/activities/reading';
import { ActivityModule } from '../ActivityModule';

const KEY_PREFIX = 'Act342Red_';
const config = columns(any, { tiers: list(columns({ code: whole }, any, any, any, { buyers: whole })) });
const data = record({ buyCount: whole });

/** End time, which identifies a run. It is saved with the seen gifts, because each run offers the same ones. */
const runOf = (code: number): number => ActivityModule.Ins.lastInfo(code)?.endDt ?? 0;

/** Codes of the gifts that have opened, because enough players have bought. */
function reached(code: number): number[] | undefined {
  const part = ActivityModule.Ins.read(code, { config, data });
  return part?.config.tiers.filter(({ buyers }) => buyers <= part.data.buyCount).map(({ code }) => code);
}

/** Whether a gift has opened since the player has last looked at them. */
export const hasNewGroupGift = (code: number): boolean => {
  const seen = list(whole)(UserCacheMgr.Ins.getData(KEY_PREFIX + code));
  const isThisRun = seen.includes(runOf(code));
  return reached(code)?.some((gift) => !isThisRun || !seen.includes(gift)) ?? false;
};

/** Saves that the player has seen all open gifts, and updates the red dot. */
export function confirmGroupGifts(code: number): void {
  const gifts = reached(code);
  if (!gifts) return;
  UserCacheMgr.Ins.saveData(KEY_PREFIX + code, [...gifts, runOf(code)]);
  ActivityModule.Ins.updateDot(code);
}
