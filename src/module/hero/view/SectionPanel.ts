import type { HeroUpgradeAttrData } from '#component/attr/HeroUpgradeAttrItem';
import { SkillItemComponent } from '#component/attr/SkillItemComponent';
import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { fightNews } from '#component/effect/fightNews';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import type { Ending } from '#extension/socket/RequestGate';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityGetWayType } from '#framework/service/entity/EntityTypes';
import { BasePanel } from '#framework/view/base/BasePanel';
import { fetchView } from '#framework/view/fetchView';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import type { ViewRef } from '#framework/view/viewRef';
import { hearHeld } from '#module/bag/hearHeld';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import type { Costs } from '#rules/growth/costs';
import { i18n } from '#runtime/i18n';

/** Panel for the next section of a hero or the summoner: attributes before and after, and the price. */
export abstract class SectionPanel<D> extends BasePanel<D> {
  override skinName = 'hero/prefabs/heroUpSectionView';
  private readonly ui = this.parts({
    title: Label,
    attrs: ListView,
    skillGroup: Node,
    skillItem: SkillItemComponent,
    obstacleWords: Label,
    upSectionButton: ColorCostBtnComponent,
  });

  /** Identifies the hero or the summoner, since the panel can be reopened for another one. */
  protected abstract readonly subject: string;
  protected abstract readonly cost: Costs;
  protected abstract readonly isDue: boolean;
  /** Why the section can't be reached yet, regardless of the price; empty if it can. */
  protected get obstacle(): string {
    return '';
  }
  protected abstract ask(end: Ending): void;
  protected abstract readonly successView: ViewRef<unknown>;
  /** Opens the success screen. */
  protected abstract celebrate(): void;

  override addEvents(): void {
    // It must cover the screen below at once, or a double tap would raise the hero behind the button.
    void fetchView(this.successView);
    this.onTap(this.ui.upSectionButton, this.onRise);
    hearHeld(this, this.drawPrice);
    // The player has followed a link to a place that offers what is missing.
    this.hear(CommonModule.Ins, CommonModuleEventType.ItemAccessJump, () => this.close());
  }

  protected draw(title: string, rows: readonly HeroUpgradeAttrData[], skill = 0): void {
    const { ui } = this;
    ui.title.string = title;
    ui.attrs.setData(rows);
    ui.skillGroup.active = skill > 0;
    if (skill) ui.skillItem.data = { code: skill, unlock: true };
    else ui.skillItem.reset();
    ui.upSectionButton.string = i18n('突 破');
    this.drawPrice();
  }

  private drawPrice(): void {
    const { cost, obstacle } = this;
    const { upSectionButton, obstacleWords } = this.ui;
    const isReady = !obstacle && EntityDataLoader.Ins.checkEnough(cost);
    upSectionButton.color = isReady ? BTN_COLOR.PURPLE : BTN_COLOR.GRAY;
    upSectionButton.costs = cost;
    obstacleWords.node.active = obstacle !== '';
    obstacleWords.string = obstacle;
  }

  private onRise(): void {
    const { subject, obstacle } = this;
    if (!this.isDue) return;
    if (obstacle) {
      PopMgr.Ins.show(obstacle);
      return;
    }
    if (!EntityDataLoader.Ins.checkEnough(this.cost, true, EntityGetWayType.Panel)) return;
    this.ask((failure) => {
      // The panel may have opened anew meanwhile, for another hero.
      if (failure || subject !== this.subject) return;
      fightNews.hold(true);
      this.close();
      this.celebrate();
    });
  }
}
