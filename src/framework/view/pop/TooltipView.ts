import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { i18n } from '#runtime/i18n';
import { Mathf } from '#runtime/Mathf';
import { BaseView } from '../base/BaseView';
import type { Tooltip } from '../TooltipMgr';

/** Minimum distance of the bubble from the edges of the screen. */
const SCREEN_MARGIN = 20;

/** The bubble of a tooltip. Any touch closes it. */
export class TooltipView extends BaseView<Tooltip> {
  private readonly ui = this.parts({ bubble: Node, tip: Label });

  constructor() {
    super();
    this.skinName = 'login/prefabs/view/tooltipView';
    this.isPlayDefaultCloseSound = false;
  }

  override init(root: Node): void {
    root.on(TouchType.TOUCH_START, () => this.close(), this);
  }

  override updateView(tooltip?: Tooltip): void {
    if (!tooltip) return;
    const { bubble, tip } = this.ui;
    tip.string = i18n(tooltip.text);
    tip.refresh();
    bubble.setSize(tip.node.width + 60, tip.node.height + 70);
    const { x, y } = this.root.toLocal(tooltip.at);
    const maxX = (this.root.width - bubble.width) / 2 - SCREEN_MARGIN;
    const maxY = (this.root.height - bubble.height) / 2 - SCREEN_MARGIN;
    bubble.setPosition(Mathf.clamp(x, -maxX, maxX), Mathf.clamp(y + bubble.height / 2 + 10, -maxY, maxY));
  }
}
