import { REWARD_STATUS } from '#core/constant/gameCodes';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { UIUtils } from '#framework/view/UIUtils';
import { ActivityDataComponent, type ActivityRow } from '#module/activity/base/ActivityDataComponent';
import { snowmanPicture } from '../snowmanPicture';

export interface SnowTargetRow extends ActivityRow {
  readonly ext: { readonly level: number };
}

/** Row of a field's target snowman and its reward. */
export class ActView249StandardComp extends ActivityDataComponent {
  private readonly target = this.parts({ lb_level: Label, img_snowMan: GameSprite });

  override dataChanged(): void {
    super.dataChanged();
    const { status, ext } = this.data as SnowTargetRow;
    UIUtils.setGrey(this.target.img_snowMan.node, status === REWARD_STATUS.RECEIVED);
    if (!ext?.level) return;
    this.target.lb_level.string = `Lv.${ext.level}`;
    this.target.img_snowMan.source = snowmanPicture(ext.level);
  }
}
