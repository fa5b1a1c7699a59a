import { BTN_COLOR } from '#core/constant/gameCodes';
import type { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { RechargeModule } from '#module/recharge/RechargeModule';
import { i18n } from '#runtime/i18n';
import type { Card } from './cards';

/** A price, or how it stands with the day's gift. Until the goods are known a price button has no words. */
export function drawCardButton(
  button: CommonButtonComponent,
  { isValid, isClaimed, goods }: Card,
  price: BTN_COLOR = BTN_COLOR.YELLOW,
): void {
  const { GRAY, BLUE } = BTN_COLOR;
  if (isValid) {
    button.string = i18n(isClaimed ? '已领取' : '领取');
    button.color = isClaimed ? GRAY : BLUE;
  } else {
    const yuan = RechargeModule.Ins.getGoodInfo(goods)?.price;
    button.string = yuan === undefined ? '···' : i18n('${0}元', yuan);
    button.color = price;
  }
}
