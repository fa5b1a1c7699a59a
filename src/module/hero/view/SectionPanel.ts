import type { HeroUpgradeAttrData } from '#component/attr/HeroUpgradeAttrItem';
import { SkillItemComponent } from '#component/attr/SkillItemComponent';
import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { fightNews } from '#component/effect/fightNews';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BtnEventType } from '#extension/game/GameButton';
import { i18n } from '#framework/runtime/i18n';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityGetWayType } from '#framework/service/entity/EntityTypes';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import type { Costs } from '#rules/growth/costs';
import { priceOf } from '../items/growthButton';

/** The step into a next section, of a hero or of the summoner: before and after, and its price. */
export abstract class SectionPanel<D> extends BasePanel<D> {
  override skinName = 'hero/prefabs/heroUpSectionView';
  private readonly ui = this.parts({
    title: Label,
    attrs: ListView,
    skillGroup: Node,
    skillItem: SkillItemComponent,
    upSectionButton: ColorCostBtnComponent,
  });
  private pending = { isOn: false };

  protected abstract readonly cost: Costs;
  /** Says why not. */
  protected abstract mayRise(): boolean;
  protected abstract ask(end: (isDone: boolean) => void): void;
  /** Shows what has come of it. */
  protected abstract celebrate(): void;

  override initRunData(_data: D): void {
    this.pending = { isOn: false };
  }

  override addEvents(): void {
    this.hear(this.ui.upSectionButton, BtnEventType.OnTouchTap, this.onRise);
    // The player has left to get what is missing.
    this.hear(CommonModule.Ins, CommonModuleEventType.ItemAccessJump, () => this.close());
  }

  protected draw(title: string, rows: readonly HeroUpgradeAttrData[], skill = 0): void {
    const { ui, cost } = this;
    ui.title.string = title;
    ui.attrs.replaceAll(rows);
    ui.skillGroup.active = skill > 0;
    if (skill) ui.skillItem.data = { code: skill, unlock: true };
    else ui.skillItem.reset();
    ui.upSectionButton.string = i18n('突 破');
    ui.upSectionButton.color = EntityDataLoader.Ins.checkEnough(cost) ? BTN_COLOR.PURPLE : BTN_COLOR.GRAY;
    ui.upSectionButton.cost = priceOf(cost);
  }

  private onRise(): void {
    const { pending } = this;
    if (pending.isOn || !this.mayRise()) return;
    if (!EntityDataLoader.Ins.checkEnough(this.cost, true, EntityGetWayType.Panel)) return;
    pending.isOn = true;
    this.ask((isDone) => {
      pending.isOn = false;
      // It may have opened anew meanwhile, for somebody else.
      if (!isDone || pending !== this.pending) return;
      fightNews.hold(true);
      this.close();
      this.celebrate();
    });
  }
}
