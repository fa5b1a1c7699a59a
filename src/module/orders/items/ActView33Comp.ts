import { BTN_COLOR } from '#core/constant/gameCodes';
import type { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { i18n } from '#runtime/i18n';
import type { OrderRow } from '../orderRows';
import { ActView123Comp } from './ActView123Comp';

/** One step of a pass with big gifts, which have a background of their own. */
export class ActView33Comp extends ActView123Comp {
  protected override groundOf({ ext }: OrderRow): string {
    return `activity/ui/26/zlhj_img_lbt${ext.isBigReward ? 1 : 2}.png`;
  }
}

/** One step of the Tower Pass, which has no free side and shows no locks. */
export class ActView26Component extends ActView33Comp {
  protected override readonly lock = '';

  /** Before the purchase the button leads to the offer. */
  protected override drawButton(button: CommonButtonComponent, { ext }: OrderRow): void {
    button.string = i18n(ext.isPurchase ? '一键领取' : '解锁@pass');
    button.color = ext.isPurchase ? BTN_COLOR.GREEN : BTN_COLOR.BLUE;
  }
}
