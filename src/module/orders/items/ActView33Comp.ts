import type { OrderRow } from '../orderRows';
import { ActView123Comp } from './ActView123Comp';

/** The same with big gifts among the steps. */
export class ActView33Comp extends ActView123Comp {
  protected override groundOf({ ext }: OrderRow): string {
    return `activity/ui/26/zlhj_img_lbt${ext.isBigReward ? 1 : 2}.png`;
  }
}

/** A step of the tower's order, which has one side only and no locks. */
export class ActView26Component extends ActView33Comp {
  protected override readonly lock = '';
}
