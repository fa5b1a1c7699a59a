import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { BattleTalentItem } from '#module/battle/show/widget/BattleTalentItem';
import type { CanyonTalent } from '#rules/canyon/talents';
import { CanyonModule } from '../CanyonModule';
import { looksOf } from '../talentLooks';

/** A talent that the player may choose now: a new one, or the next level of one that the team has. */
export class CanyonTalentItem extends BaseItemRender<CanyonTalent> {
  private readonly ui = this.parts({
    talentBack: GameSprite,
    talentName: Label,
    talent: BattleTalentItem,
    newTag: Node,
    known: Label,
    learned: Label,
    btn_choose: CommonButtonComponent,
  });

  override onLoad(): void {
    super.onLoad();
    this.onTap(this.ui.btn_choose, () => CanyonModule.Ins.chooseTalent(this.data.subType));
  }

  override dataChanged(): void {
    const { ui, data } = this;
    const { level, subType } = data;
    const looks = looksOf(data);
    const isNew = level === 1;
    ui.talentBack.source = isNew ? 'kit/card_gold' : 'kit/card_sunk';
    ui.newTag.active = isNew;
    ui.talentName.string = looks.name;
    ui.talent.data = looks;
    ui.known.string = isNew ? '' : looksOf({ subType, level: level - 1 }).desc;
    // For the next level, only the number is shown after the old description.
    ui.learned.string = isNew ? looks.desc : `→ ${looks.desc.replace(/^.*(?=\+)/, '')}`;
  }
}
