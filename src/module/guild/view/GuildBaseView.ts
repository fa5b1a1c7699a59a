import type { Node } from '#engine/scene/Node';
import { BaseView } from '#framework/view/base/BaseView';
import { guildScreens } from './guildScreens';

/** A screen that closes with all other guild screens when the player has left his guild. */
export class GuildBaseView<D = undefined> extends BaseView<D> {
  override setUp(root: Node): void {
    super.setUp(root);
    guildScreens.add(this);
  }

  override destroy(): void {
    guildScreens.remove(this);
    super.destroy();
  }

  /** Closes all guild screens, including this one. */
  closeAllView(): void {
    guildScreens.closeAll();
  }
}
