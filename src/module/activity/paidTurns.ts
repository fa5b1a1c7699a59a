import type { Triple } from '#config/column/columns';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BagModule } from '#module/bag/BagModule';
import { type ActivityRule, dueIn } from '#rules/activities/activityRule';
import type { ActRegistration } from './ActivityConfig';
import { ActivityModule } from './ActivityModule';

const BAR_GAP = 35;

/**
 * Registration of a board whose turns cost items; `pricesOf` returns the price of each of its games. The red dot shows
 * while the player can pay for a turn or claim a reward, and the window's resource bar shows how much they have:
 * `RegisterActConfig(code, { view, ...paidTurns(code, rule, ({ price }) => price) })`
 */
export function paidTurns<C, D>(
  code: number,
  rule: ActivityRule<C, D>,
  pricesOf: (config: C) => readonly Triple[],
): Pick<ActRegistration, 'moduleInfo' | 'setActentranceTopProp'> & { readonly rule: ActivityRule<C, D> } {
  const prices = () => {
    const info = ActivityModule.Ins.lastInfo(code);
    return info ? pricesOf(rule.config(info.config)) : [];
  };
  const updateDot = () => ActivityModule.Ins.updateDot(code);
  return {
    rule,
    moduleInfo: {
      noticeFunc() {
        const part = ActivityModule.Ins.read(code, rule);
        if (!part) return false;
        const isDue = dueIn(rule, part).length > 0;
        return isDue || prices().some((price) => EntityDataLoader.Ins.checkEnough([price]));
      },
      onDataUpdate(_, before, data) {
        if (!before) for (const [, item] of prices()) BagModule.Ins.addItemListen(item, updateDot);
        return data;
      },
      onPassDay() {
        for (const [, item] of prices()) BagModule.Ins.removeItemListen(item, updateDot);
      },
    },
    setActentranceTopProp() {
      const data = prices().map(([type, item]) => [type, item, false] as const);
      return data.length ? { data, gap: BAR_GAP } : undefined;
    },
  };
}
