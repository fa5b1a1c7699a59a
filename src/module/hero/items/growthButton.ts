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

/** Text of the upgrade button on a training page. */
export const levelWords = (levels: number): string => (levels > 1 ? i18n`升${levels}级` : i18n('升级'));

/** Sets the text, colour and price of a button that buys an upgrade. */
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

/** Height of a line of text that rises over a figure. */
const LINE_HEIGHT = 42;
/** Distance from a figure's feet up to the lowest line. */
const FIRST_LINE_Y = 16;
/** Distance from an entry of the resource bar down to the amount that was spent of it. */
const SPENT_OFFSET = 52;

/**
 * Shows the amounts spent on an upgrade, each below its entry in the screen's resource bar. An amount without an entry
 * is shown at `elsewhere`, by default above the button.
 */
export function showSpent(
  from: Node,
  costs: Costs,
  elsewhere: (line: number) => Point = (line) =>
    from.toWorld({ x: 0, y: from.height / 2 + LINE_HEIGHT * (line + 0.5) }),
): void {
  let line = 0;
  for (const [type, code, num] of costs) {
    const shown = { value: 0, prefix: '', suffix: '' };
    NumberFormatUtils.formatNumStyleToMathValue(num, shown);
    const place = belowResourceEntry(from, type, code) ?? elsewhere(line++);
    PopAttrMgr.Ins.showCostTips([type, code, shown.value], shown.suffix, place);
  }
}

/** Plays the effect of a level-up. Texts with the gains rise over the figure, clear of the button and its price. */
export function showGains(from: Node, levels: number, cost: Costs, gains: Iterable<Pair>): void {
  CommonEffectUtils.playLevelUpEffect(levels);
  const feet = (figureNear(from) ?? from).toWorld({ x: 0, y: 0 });
  const lines = [...gains].filter(([, value]) => value > 0);
  const placeOf = (line: number) => ({ x: feet.x, y: feet.y + FIRST_LINE_Y + LINE_HEIGHT * line });
  for (const [i, [type, value]] of lines.entries())
    PopAttrMgr.Ins.showAttrTips(type, value, placeOf(lines.length - 1 - i));
  showSpent(from, cost, (line) => placeOf(lines.length + line));
}

/** The point below the resource bar's entry for a currency or item, if the screen shows one. */
function belowResourceEntry(from: Node, type: number, code: number): Point | undefined {
  const entries = UIMgr.Ins.getViewAround(from)?.root.getComponentsInChildren(ResourceBarItemComponent) ?? [];
  const isWanted = ({ data, enabledInHierarchy }: ResourceBarItemComponent) =>
    enabledInHierarchy && data?.type === type && data.code === code && data.num === undefined;
  return entries.find(isWanted)?.node.toWorld({ x: 0, y: -SPENT_OFFSET });
}

/** Finds the closest figure: on the same card as `from`, or on the same screen. */
function figureNear(from: Node): Node | undefined {
  for (let node = from.parent; node; node = node.parent) {
    const figure = node
      .getComponentsInChildren(RoleSpine)
      .find(({ enabledInHierarchy }) => enabledInHierarchy);
    if (figure) return figure.node;
  }
  return undefined;
}
