import { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import { type AvatarRecord, isWorn } from '../avatars';

/** Frame of players who have chosen none. */
const DEFAULT_FRAME = 'ui/battle/ui/zd_img_touxianghongbian';

/** A picture or frame to choose. */
export class ModifyAvatarPanelItem extends BaseItemRender<AvatarRecord> {
  private readonly ui = this.parts({
    img_avatar: GameSprite,
    img_gou: Node,
    ring: Node,
    img_use: Node,
    img_lock: Node,
  });

  override dataChanged(): void {
    const { ui, data } = this;
    ui.img_avatar.source = data.avatar ? ResPathUtils.getShuzhiPath(data.avatar) : DEFAULT_FRAME;
    ui.img_gou.active = this.isSelect;
    ui.ring.active = this.isSelect;
    ui.img_use.active = isWorn(data);
    ui.img_lock.active = !data.isGet;
    UIUtils.setGrey(ui.img_avatar.node, !data.isGet);
  }
}
