import type { Node } from '#engine/scene/Node';
import { BasePanel } from '#framework/view/base/BasePanel';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { MainView } from '#module/main/views';
import { Feature } from '#proxy/proto/CommonProto';
import { GuildPosition } from '#proxy/proto/GuildProto';
import { GuildModule } from '../GuildModule';

/** All guild screens that have been built. */
const screens = new Set<GuildBaseView<never>>();

/** A screen that closes with all other guild screens when the player has left his guild. */
export class GuildBaseView<D = undefined> extends BasePanel<D> {
  override isPanel = false;

  override setUp(root: Node): void {
    super.setUp(root);
    screens.add(this);
  }

  override destroy(): void {
    screens.delete(this);
    super.destroy();
  }

  /** Closes all guild screens, including this one. */
  closeAllView(): void {
    for (const screen of [...screens]) screen.close(false);
  }

  /** Returns to the home screen if the player isn't a member any more. */
  protected leaveIfExpelled(): void {
    const store = GuildModule.Ins;
    if (store.position !== GuildPosition.EGuildPositionTypeNone) return;
    this.closeAllView();
    store.clearGuildCache();
    store.getGuildBaseInfo();
    CommonModule.Ins.switchMainState(Feature.Risk, true);
    UIMgr.Ins.open(MainView, UILayerType.Menu);
  }
}
