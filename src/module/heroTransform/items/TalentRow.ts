import type { SkillItemData } from '#component/attr/SkillItemComponent';
import { Label } from '#engine/text/Label';
import { i18n } from '#framework/runtime/i18n';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';

export interface Talents {
  /** The transform level that offers them. */
  readonly level: number;
  readonly skills: readonly SkillItemData[];
}

/** The talents of one transform level, of which a hero takes one. */
export class TalentRow extends BaseItemRender<Talents> {
  private readonly ui = this.parts({ talentLevel: Label, talentList: ListView });

  override dataChanged(): void {
    const { level, skills } = this.data;
    this.ui.talentLevel.string = i18n`变身${level}级`;
    this.ui.talentList.replaceAll(skills);
  }
}
