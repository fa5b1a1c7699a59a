import { GeneralConfig } from '#core/constant/GeneralConfig';
import type { EntityRecord, EntityTriple } from '#framework/service/entity/EntityTypes';
import type { PassStep } from '#rules/activities/warOrders';

/** What the other side of an order brings: at once, and as the player goes on. */
export interface OrderGains {
  readonly now: readonly EntityRecord[];
  readonly later: readonly EntityRecord[];
}

const sum = (gifts: readonly (readonly EntityTriple[])[]) =>
  GeneralConfig.convertRewardList(
    gifts.reduce<Iterable<EntityTriple>>((all, gift) => GeneralConfig.rewardsAdd(all, gift) as never, []),
  );

/** Steps up to `reached` are there with the purchase; the free gifts of those that it adds come along. */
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

/** All that the other side has. */
export const allPaid = (steps: readonly PassStep[]): readonly EntityRecord[] =>
  sum(steps.map(({ paid }) => paid));

/** Both sides of the steps after one level and up to another. */
export const gainsBetween = (steps: readonly PassStep[], from: number, to: number): readonly EntityRecord[] =>
  sum(steps.filter(({ at }) => at > from && at <= to).flatMap(({ free, paid }) => [free, paid]));
