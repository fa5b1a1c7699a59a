import { BTN_COLOR } from '#core/constant/gameCodes';
import type { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { RechargeModule } from '#module/recharge/RechargeModule';
import { i18n } from '#runtime/i18n';
import type { Card } from './cards';

/** Shows a card's price, or after its purchase the state of the day's gift. Unknown prices show as dots. */
export function drawCardButton(
  button: CommonButtonComponent,
  { isValid, isClaimed, goods }: Card,
  priceColor: BTN_COLOR = BTN_COLOR.YELLOW,
): void {
  const { GRAY, BLUE } = BTN_COLOR;
  if (isValid) {
    button.string = i18n(isClaimed ? '已领取' : '领取');
    button.color = isClaimed ? GRAY : BLUE;
  } else {
    const yuan = RechargeModule.Ins.getGoodInfo(goods)?.price;
    button.string = yuan === undefined ? '···' : i18n('${0}元', yuan);
    button.color = priceColor;
  }
}
