import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import type { Talent } from '../../vos/BattleCustomParamsVo';

/** A talent with a star for each of its levels; grey if the team hasn't learned it. */
export class BattleTalentItem extends BaseItemRender<Talent> {
  private readonly ui = this.parts({
    talentCell: GameSprite,
    talentIcon: GameSprite,
    star_1: GameSprite,
    star_2: GameSprite,
    star_3: GameSprite,
  });

  override dataChanged(): void {
    const { icon, cell, level } = this.data;
    const { talentCell, talentIcon, star_1, star_2, star_3 } = this.ui;
    talentCell.source = `kit/cell_${cell}`;
    talentIcon.source = icon;
    UIUtils.setGrey(talentIcon.node, !level);
    for (const [i, star] of [star_1, star_2, star_3].entries()) star.node.active = i < level;
  }
}
