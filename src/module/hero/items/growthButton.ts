import type { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { CommonEffectUtils } from '#component/effect/CommonEffectUtils';
import { PopAttrMgr } from '#component/effect/PopAttrMgr';
import { ResourceBarItemComponent } from '#component/resource/ResourceBarItemComponent';
import type { Pair } from '#config/column/columns';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import type { Point } from '#engine/math/geometry';
import type { Node } from '#engine/scene/Node';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { UIMgr } from '#framework/view/UIMgr';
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

/** From one line over a figure to the next, and from its feet to the lowest one. */
const [LINE, LOWEST] = [42, 16];
/** From the middle of a number in the resource bar to what was taken from it. */
const BELOW_PURSE = 52;

/**
 * All that a step has taken, as its button has shown it: below its number in the screen's resource bar. What isn't counted
 * there shows at `elsewhere`, by default above the button.
 */
export function showSpent(
  from: Node,
  costs: Costs,
  elsewhere: (line: number) => Point = (line) =>
    from.toWorld({ x: 0, y: from.height / 2 + LINE * (line + 0.5) }),
): void {
  let line = 0;
  for (const [type, code, num] of costs) {
    const shown = { value: 0, prefix: '', suffix: '' };
    NumberFormatUtils.formatNumStyleToMathValue(num, shown);
    const place = belowPurse(from, type, code) ?? elsewhere(line++);
    PopAttrMgr.Ins.showCostTips([type, code, shown.value], shown.suffix, place);
  }
}

/** The answer to a tap: what it has brought rises over the figure, and nothing covers the button or its price. */
export function showGains(from: Node, levels: number, cost: Costs, gains: Iterable<Pair>): void {
  CommonEffectUtils.playLevelUpEffect(levels);
  const feet = (figureNear(from) ?? from).toWorld({ x: 0, y: 0 });
  const lines = [...gains].filter(([, value]) => value > 0);
  const placeOf = (line: number) => ({ x: feet.x, y: feet.y + LOWEST + LINE * line });
  for (const [i, [type, value]] of lines.entries())
    PopAttrMgr.Ins.showAttrTips(type, value, placeOf(lines.length - 1 - i));
  showSpent(from, cost, (line) => placeOf(lines.length + line));
}

function belowPurse(from: Node, type: number, code: number): Point | undefined {
  const entries = UIMgr.Ins.getViewAround(from)?.root.getComponentsInChildren(ResourceBarItemComponent) ?? [];
  const isPurse = ({ data, enabledInHierarchy }: ResourceBarItemComponent) =>
    enabledInHierarchy && data?.type === type && data.code === code && data.num === undefined;
  return entries.find(isPurse)?.node.toWorld({ x: 0, y: -BELOW_PURSE });
}

/** Who stands on the same card, or on the stage of the same screen. */
function figureNear(from: Node): Node | undefined {
  for (let node = from.parent; node; node = node.parent) {
    const figure = node
      .getComponentsInChildren(RoleSpine)
      .find(({ enabledInHierarchy }) => enabledInHierarchy);
    if (figure) return figure.node;
  }
  return undefined;
}
