import type { Node } from '#engine/scene/Node';
import { BasePanel } from '#framework/view/base/BasePanel';
import { guildScreens } from './guildScreens';

/** A panel that only members see, or only those who look for a guild. */
export class GuildBasePanel<D = undefined> extends BasePanel<D> {
  override setUp(root: Node): void {
    super.setUp(root);
    guildScreens.add(this);
  }

  override destroy(): void {
    guildScreens.remove(this);
    super.destroy();
  }

  /** Every open screen of the guild, this one too. */
  closeAllView(): void {
    guildScreens.closeAll();
  }
}
