import { MomentMgr, MomentRank } from '#framework/view/MomentMgr';
import { PopMgr } from '#framework/view/PopMgr';
import type { ViewRef } from '#framework/view/viewRef';
import type { ActModuleInfo } from '#module/activity/ActivityConfig';
import { ActivityModule } from '#module/activity/ActivityModule';
import { titleOf } from '#module/activity/base/activityPictures';
import { flag, record, whole } from '#rules/activities/reading';
import type { PassStep } from '#rules/activities/warOrders';
import { i18n } from '#runtime/i18n';
import { ActView123UpLevelView } from './views';

/** By then a player knows what an order is, and has something to gain. */
const REACHED = 5;

const read = record({ isPurchase: flag, level: whole });

/**
 * Tells a player once of what an order would bring him, when he has passed its first steps. `steps` reads them; `view` is
 * opened with `data`.
 */
export const inviting = <D>(
  view: ViewRef<D>,
  data: (code: number) => D,
  steps: (code: number) => readonly PassStep[],
): ActModuleInfo => ({
  afterDataUpdate(code, records) {
    const reached = steps(code).filter(({ isReached }) => isReached);
    if (!read(records).isPurchase && reached.length >= REACHED) {
      ActivityModule.Ins.showOnce(view, code, data(code), view.name);
    }
  },
});

/** Cheers for a new level. Whoever is in the middle of something reads it in passing. */
export function cheerLevel(code: number, before: unknown, records: unknown): void {
  const { level } = read(records);
  if (!before || ActivityModule.Ins.onNewDayGettingData || level <= read(before).level) return;
  const words = i18n('${0}等级达到', i18n(titleOf(code) || '历练战令'));
  MomentMgr.Ins.show(ActView123UpLevelView, {
    rank: MomentRank.LevelUp,
    data: () => [level, 0, code] as const,
    tell: () => PopMgr.Ins.show(`${words} ${level}`),
  });
}
