import { GameButton } from '#extension/game/GameButton';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';

/** Introduces the members' assistants, and says how to reach them. */
export class ActView21Kefu extends ActivityBasePanel<undefined> {
  override skinName = 'activity/prefabs/views/ActView21Kefu';
  private readonly ui = this.parts({ btn_ok: GameButton });

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.btn_ok, () => this.close());
  }
}
