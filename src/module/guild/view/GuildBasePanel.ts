import type { Node } from '#engine/scene/Node';
import { BasePanel } from '#framework/view/base/BasePanel';
import { guildScreens } from './guildScreens';

/** A panel that closes with all other guild screens when the player has left his guild. */
export class GuildBasePanel<D = undefined> extends BasePanel<D> {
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
