import { BTN_COLOR } from '#core/constant/ClientEnum';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';

/** Backgrounds on which dark words are hard to read. */
const strong = new Set([BTN_COLOR.GREEN, BTN_COLOR.GRAY, BTN_COLOR.PURPLE, BTN_COLOR.BLUE, BTN_COLOR.RED]);

/** The common button with white words on all strong colours; dark ones are for the main button alone. */
export class BrightButtonComponent extends CommonButtonComponent {
  protected override _onColorChange(): void {
    if (this.label && strong.has(this.color)) this.label.node.color = '#ffffff';
  }
}
