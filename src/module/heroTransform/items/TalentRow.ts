import { SkillItemComponent, type SkillItemData } from '#component/attr/SkillItemComponent';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListEvent } from '#framework/view/list/Cell';
import { ListView } from '#framework/view/list/ListView';
import { i18n } from '#runtime/i18n';

export interface Talents {
  /** The transform level that offers them. */
  readonly level: number;
  readonly skills: readonly SkillItemData[];
  /** Set while the hero can choose one of the talents. */
  readonly onChoose?: (code: number) => void;
}

/** The talents of one transform level, from which a hero chooses one. */
export class TalentRow extends BaseItemRender<Talents> {
  private readonly ui = this.parts({ talentLevel: Label, talentList: ListView, chooseLb: Node });

  override onEnable(): void {
    super.onEnable();
    this.hear(this.ui.talentList, ListEvent.ListItemTouched, (_, skill) =>
      this.data.onChoose?.((skill as SkillItemData).code ?? 0),
    );
  }

  override dataChanged(): void {
    const { talentLevel, talentList, chooseLb } = this.ui;
    const { level, skills, onChoose } = this.data;
    talentLevel.string = i18n`变身${level}级`;
    chooseLb.active = onChoose !== undefined;
    talentList.setData(skills);
    // A tap chooses a talent if there is a choice, otherwise it shows the talent's description.
    for (const [place] of skills.entries()) {
      const cell = talentList.getItemByIndex(place)?.getComponent(SkillItemComponent);
      if (cell) cell.blockTouch = onChoose !== undefined;
    }
  }
}
