import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';

/** Assistants of the members, and where they are found. */
export class ActView21Kefu extends ActivityBasePanel<undefined> {
  override skinName = 'activity/prefabs/views/ActView21Kefu';
  private readonly ui = this.parts({ btn_ok: GameButton });

  override addEvents(): void {
    super.addEvents();
    this.hear(this.ui.btn_ok, BtnEventType.OnTouchTap, () => this.close());
  }
}
