import { BTN_COLOR } from '#core/constant/gameCodes';
import type { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { i18n } from '#runtime/i18n';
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

  /** Until the order is paid for, it leads to the offer. */
  protected override drawButton(button: CommonButtonComponent, { ext }: OrderRow): void {
    button.string = i18n(ext.isPurchase ? '一键领取' : '解锁@pass');
    button.color = ext.isPurchase ? BTN_COLOR.GREEN : BTN_COLOR.BLUE;
  }
}
