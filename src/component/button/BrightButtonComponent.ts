import { BTN_COLOR } from '#core/constant/ClientEnum';
import { LabelShadow } from '#engine/text/LabelShadow';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';

/** Words that stand out from the light grounds; all others are white. */
const dark: Partial<Record<BTN_COLOR, string>> = {
  [BTN_COLOR.YELLOW]: '#6b3a10',
  [BTN_COLOR.GRAY]: '#574f49',
};
const strong = new Set([BTN_COLOR.GREEN, BTN_COLOR.PURPLE, BTN_COLOR.BLUE, BTN_COLOR.RED]);

/** The common button with white words on all strong colours; dark ones are for the main button and for closed ones. */
export class BrightButtonComponent extends CommonButtonComponent {
  protected override _onColorChange(): void {
    const { label, color } = this;
    const isBright = strong.has(color);
    const tint = isBright ? '#ffffff' : dark[color];
    if (!label || !tint) return;
    label.node.color = tint;
    const shadow = label.getComponent(LabelShadow);
    if (shadow) shadow.enabled = isBright;
  }
}
