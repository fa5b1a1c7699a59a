import type { Triple } from '#config/column/columns';
import type { PassStep } from '#rules/activities/warOrders';
import { sumUp } from '#rules/growth/costs';

/** Gains from the premium side of a pass: at once with the purchase, and at later steps. */
export interface OrderGains {
  readonly now: readonly Triple[];
  readonly later: readonly Triple[];
}

const sum = (gifts: readonly (readonly Triple[])[]) => sumUp(gifts.flat());

/** Gains of a purchase, with the steps up to `reached` at once. `isFreeNow`: it also brings a step's free gift. */
export function gainsOf(
  steps: readonly PassStep[],
  reached: number,
  isFreeNow: (step: PassStep) => boolean = () => false,
): OrderGains {
  const isNow = ({ at }: PassStep) => at <= reached;
  return {
    now: sum(steps.filter(isNow).flatMap((step) => (isFreeNow(step) ? [step.paid, step.free] : [step.paid]))),
    later: sum(steps.filter((step) => !isNow(step)).map(({ paid }) => paid)),
  };
}

/** All gifts of the premium side. */
export const allPaid = (steps: readonly PassStep[]): readonly Triple[] => sum(steps.map(({ paid }) => paid));

/** The free and the premium gifts of all steps after level `from`, up to level `to`. */
export const gainsBetween = (steps: readonly PassStep[], from: number, to: number): readonly Triple[] =>
  sum(steps.filter(({ at }) => at > from && at <= to).flatMap(({ free, paid }) => [free, paid]));
