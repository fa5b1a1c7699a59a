import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { hasOtherTalents } from '#rules/canyon/talents';
import { otherTalentsCosts } from '#rules/canyon/tries';
import { CanyonEventType, CanyonModule } from '../CanyonModule';

/** Lets the player choose a talent for the team, after every second wave. Stays open until no choice is left. */
export class CanyonTalentView extends BasePanel {
  override skinName = 'canyon/prefabs/canyonTalentView';
  private readonly ui = this.parts({ offers: ListView, btn_others: ColorCostBtnComponent });

  override updateView(): void {
    const { offers, talents } = CanyonModule.Ins;
    if (!offers.length) {
      this.close();
      return;
    }
    this.ui.offers.setData(offers);
    [this.ui.btn_others.cost] = otherTalentsCosts();
    this.ui.btn_others.node.active = hasOtherTalents(talents, offers);
  }

  override addEvents(): void {
    this.hear(CanyonModule.Ins, CanyonEventType.BuffInfoUpdate, this.updateView);
    this.onTap(this.ui.btn_others, () => CanyonModule.Ins.otherTalents());
  }
}
