import type { Node } from '#engine/scene/Node';
import { BasePanel } from '#framework/view/base/BasePanel';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { MainView } from '#module/main/views';
import { Feature } from '#proxy/proto/CommonProto';
import { GuildPosition } from '#proxy/proto/GuildProto';
import { i18n } from '#runtime/i18n';
import { GuildModule, GuildModuleEventType } from '../GuildModule';

/** All guild screens that have been built. */
const screens = new Set<GuildBaseView<never>>();

/** A screen that closes with all other guild screens when the player has left the guild. */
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

  /** From now on, returns to the home screen when the player has left the guild, or was expelled. */
  protected leaveWithGuild(): void {
    const { GetPlayerGuildRResponse, GuildOperationQuit } = GuildModuleEventType;
    this.hear(GuildModule.Ins, GuildOperationQuit, this.leaveIfExpelled);
    this.hear(GuildModule.Ins, GetPlayerGuildRResponse, () => {
      if (this.leaveIfExpelled()) PopMgr.Ins.show(i18n('您已不是联盟成员'));
    });
  }

  /** Returns whether the player has no guild any more. */
  private leaveIfExpelled(): boolean {
    const store = GuildModule.Ins;
    if (store.position !== GuildPosition.EGuildPositionTypeNone) return false;
    this.closeAllView();
    store.clearGuildCache();
    store.getGuildBaseInfo();
    CommonModule.Ins.switchMainState(Feature.Risk, true);
    UIMgr.Ins.open(MainView, UILayerType.Menu);
    return true;
  }
}
