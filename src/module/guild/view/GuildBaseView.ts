import type { Node } from '#engine/scene/Node';
import { BasePanel } from '#framework/view/base/BasePanel';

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
}
