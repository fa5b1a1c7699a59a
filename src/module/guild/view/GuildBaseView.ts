import type { Node } from '#engine/scene/Node';
import { BaseView } from '#framework/view/base/BaseView';
import { guildScreens } from './guildScreens';

/** A screen that only members see, or only those who look for a guild. */
export class GuildBaseView<D = undefined> extends BaseView<D> {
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
