import { BTN_COLOR } from '#core/constant/gameCodes';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { ListView } from '#framework/view/list/ListView';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { i18n } from '#runtime/i18n';
import { drawCardButton } from '../cardButton';
import { benefits, cardOf, tapCard } from '../cards';

/** Dreams: a card for more tries at the dreams each day, and for higher earnings from the adventure. */
export class ActView2009 extends ActivityBaseView {
  override skinName = 'activity/prefabs/views/Actview2009';
  private readonly ui = this.parts({
    part2_1: Node,
    costList: ListView,
    part2_1_1: Node,
    reday: Label,
    part2_2Lb: Label,
    rewardList: ListView,
    typeDesc2: Label,
    typeDesc3: Label,
    typeDesc4: Label,
    btnNode: CommonButtonComponent,
  });

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const { ui } = this;
    const card = cardOf(this.code);
    ui.btnNode.node.active = card !== undefined;
    if (!card) return;
    const { isValid, daysLeft = 0, daily, atOnce } = card;
    const lines = benefits(card);
    for (const [label, line] of [
      [ui.typeDesc2, lines.room],
      [ui.typeDesc3, lines.coins],
      [ui.typeDesc4, lines.dreams],
    ] as const) {
      label.string = line;
      label.node.active = line !== '';
    }
    ui.part2_1.active = !isValid;
    ui.costList.setData(daily.map((typeCodeNum) => ({ typeCodeNum })));
    ui.part2_1_1.active = isValid;
    ui.reday.string = i18n('${0}天', daysLeft);
    ui.part2_2Lb.string = i18n(isValid ? '每日可领' : '立即获得');
    ui.rewardList.setData(isValid ? daily : atOnce);
    drawCardButton(ui.btnNode, card, BTN_COLOR.BLUE);
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.btnNode, () => tapCard(this.code));
  }
}
