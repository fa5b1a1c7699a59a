import { MomentMgr, MomentRank } from '#framework/view/MomentMgr';
import { PopMgr } from '#framework/view/PopMgr';
import type { ViewRef } from '#framework/view/viewRef';
import type { ActModuleInfo } from '#module/activity/ActivityConfig';
import { ActivityModule } from '#module/activity/ActivityModule';
import { titleOf } from '#module/activity/base/activityPictures';
import { flag, record, whole } from '#rules/activities/reading';
import { type PassStep, passDue } from '#rules/activities/warOrders';
import { i18n } from '#runtime/i18n';
import { ActView123UpLevelView } from './views';

/** Number of steps that a player must have reached in a pass before being invited to buy it. */
const MIN_STEPS = 5;

const read = record({ isPurchase: flag, level: whole });

const isBought = (code: number): boolean => read(ActivityModule.Ins.lastData(code)).isPurchase;

/**
 * Hooks of a pass: its red dot, and an invitation to buy the premium side, which opens once when the player has reached
 * the first steps. `view` is the invitation, which is opened with `data`; `steps` returns the steps of the pass.
 */
export const passHooks = <D>(
  view: ViewRef<D>,
  data: (code: number) => D,
  steps: (code: number) => readonly PassStep[],
): ActModuleInfo => ({
  noticeFunc: (code) => passDue(steps(code), isBought(code)).length > 0,
  afterDataUpdate(code) {
    const isUnpaid = () => !isBought(code);
    const reached = steps(code).filter(({ isReached }) => isReached);
    if (isUnpaid() && reached.length >= MIN_STEPS) {
      ActivityModule.Ins.showOnce(view, code, data(code), view.name, isUnpaid);
    }
  },
});

/** Celebrates a new level of a pass: with a screen, or with a toast if the player is busy elsewhere. */
export function celebrateLevel(code: number, before: unknown, records: unknown): void {
  const { level } = read(records);
  if (!before || ActivityModule.Ins.onNewDayGettingData || level <= read(before).level) return;
  const words = i18n('${0}等级达到', i18n(titleOf(code) || '历练战令'));
  MomentMgr.Ins.show(ActView123UpLevelView, {
    rank: MomentRank.LevelUp,
    data: () => [level, 0, code] as const,
    tell: () => PopMgr.Ins.show(`${words} ${level}`),
  });
}
