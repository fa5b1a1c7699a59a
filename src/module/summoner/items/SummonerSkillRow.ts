import { SkillItemComponent } from '#component/attr/SkillItemComponent';
import { SkillBaseLO } from '#config/table/skills';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { i18n } from '#runtime/i18n';

export interface KnownSkill {
  skill: number;
  /** Slot of the skill in fights; 0: it isn't used. */
  slot: number;
  onTap(): void;
}

/** Row for a learned skill, with the button that selects it for fights or deselects it. */
export class SummonerSkillRow extends BaseItemRender<KnownSkill> {
  private readonly ui = this.parts({
    skillItem: SkillItemComponent,
    skillTitle: Label,
    skillDesc: Label,
    btn_use: CommonButtonComponent,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.btn_use, () => this.data.onTap());
  }

  override dataChanged(): void {
    const { skill, slot } = this.data;
    const { skillItem, skillTitle, skillDesc, btn_use } = this.ui;
    skillItem.data = { code: skill, showSkillType: false };
    const { name = '', desc = '' } = SkillBaseLO.get(skill) ?? {};
    skillTitle.string = name;
    skillDesc.string = desc;
    btn_use.string = slot ? i18n('休息') : i18n('出战');
    btn_use.color = slot ? BTN_COLOR.SMALL_RED : BTN_COLOR.SMALL_GREEN;
  }
}
