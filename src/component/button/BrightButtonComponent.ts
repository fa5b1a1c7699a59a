import { BTN_COLOR } from '#core/constant/ClientEnum';
import { LabelShadow } from '#engine/text/LabelShadow';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';

/** Text colours for buttons with a light background. */
const darkTexts: Partial<Record<BTN_COLOR, string>> = {
  [BTN_COLOR.YELLOW]: '#6b3a10',
  [BTN_COLOR.GRAY]: '#574f49',
};
const whiteTextButtons = new Set([BTN_COLOR.GREEN, BTN_COLOR.PURPLE, BTN_COLOR.BLUE, BTN_COLOR.RED]);

/** The common button: white text on strong colours, dark text on yellow (main action) and grey (unavailable). */
export class BrightButtonComponent extends CommonButtonComponent {
  protected override _onColorChange(): void {
    const { label, color } = this;
    const isBright = whiteTextButtons.has(color);
    const tint = isBright ? '#ffffff' : darkTexts[color];
    if (!label || !tint) return;
    label.node.color = tint;
    const shadow = label.getComponent(LabelShadow);
    if (shadow) shadow.enabled = isBright;
  }
}
