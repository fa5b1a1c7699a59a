import type { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { CommonEffectUtils } from '#component/effect/CommonEffectUtils';
import { PopAttrMgr } from '#component/effect/PopAttrMgr';
import type { Pair } from '#config/column/columns';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import type { Node } from '#engine/scene/Node';
import type { Costs } from '#rules/growth/costs';
import { i18n } from '#runtime/i18n';
import { GrowthKind, type GrowthStep } from '../growthStep';

/** The first thing of a price, as a button shows it. */
export const priceOf = ([first]: Costs) => first && { type: first[0], code: first[1], num: first[2] };

/** On the gold button of a training page. */
export const levelWords = (levels: number): string => (levels > 1 ? i18n`升${levels}级` : i18n('升级'));

/** What a button offers, in its words, its colour and its price. */
export function drawStep(
  button: ColorCostBtnComponent,
  { kind, levels, cost, isReady }: GrowthStep,
  words: (levels: number) => string,
): void {
  const isSection = kind === GrowthKind.Section;
  if (isSection) button.string = i18n('进阶');
  else button.string = kind === GrowthKind.Top ? i18n('已满级') : words(levels);
  const ready = isSection ? BTN_COLOR.PURPLE : BTN_COLOR.YELLOW;
  const color = isReady || kind === GrowthKind.Top ? ready : BTN_COLOR.GRAY;
  if (button.color !== color) button.color = color;
  button.costs = cost;
}

/** All that a step has taken flies up, as its button has shown it. */
export function showSpent(from: Node, costs: Costs): void {
  const place = from.toWorld({ x: 0, y: 0 });
  for (const [type, code, num] of costs) {
    const shown = { value: 0, prefix: '', suffix: '' };
    NumberFormatUtils.formatNumStyleToMathValue(num, shown);
    PopAttrMgr.Ins.showCostTips([type, code, shown.value], shown.suffix, place);
  }
}

/** The answer to a tap: what it has cost and what it has brought flies up from the button. */
export function showGains(from: Node, levels: number, cost: Costs, gains: Iterable<Pair>): void {
  CommonEffectUtils.playLevelUpEffect(levels);
  showSpent(from, cost);
  const place = from.toWorld({ x: 0, y: 0 });
  for (const [type, value] of gains) if (value > 0) PopAttrMgr.Ins.showAttrTips(type, value, place);
}
