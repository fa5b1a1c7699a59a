import { TouchType } from '#engine/input/EventTouch';
import { GameSpine } from '#extension/game/GameSpine';
import { BasePanel } from '#framework/view/base/BasePanel';

const TITLE = 'ui_tongguanla_1_01';

/** Celebrates the end of a chapter. Closes by itself or with a tap. */
export class HangupSectionPassView extends BasePanel {
  override skinName = 'hangup/prefabs/view/hangup_section_pass_view';
  override darkAlpha = 0.72;
  override useDefaultAnimation = false;
  override stays = 3;
  private readonly ui = this.parts({ model: GameSpine });

  override updateView(): void {
    this.ui.model.play(TITLE, false, true);
  }

  override addEvents(): void {
    this.hear(this.root, TouchType.TOUCH_END, () => this.close());
  }
}
