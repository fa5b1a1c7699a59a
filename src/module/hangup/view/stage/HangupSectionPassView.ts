import { GameSpine } from '#extension/game/GameSpine';
import { clock } from '#framework/runtime/Clock';
import { BasePanel } from '#framework/view/base/BasePanel';

const TITLE = 'ui_tongguanla_1_01';
/** Milliseconds. */
const SHOWN = 3000;

/** A chapter is behind us. It goes by itself. */
export class HangupSectionPassView extends BasePanel {
  override skinName = 'hangup/prefabs/view/hangup_section_pass_view';
  override darkAlpha = 0.72;
  override useDefaultAnimation = false;
  private readonly ui = this.parts({ model: GameSpine });
  private closing = 0;

  override updateView(): void {
    this.ui.model.play(TITLE, false, true);
    clock.cancel(this.closing);
    this.closing = clock.after(SHOWN, () => this.close());
  }

  override onClose(): void {
    clock.cancel(this.closing);
    this.closing = 0;
  }
}
