import { Node, NodeEvent } from '#engine/scene/Node';
import { BaseView } from '#framework/view/base/BaseView';

const DESIGN_WIDTH = 720;
/** Height of the picture for its width. */
const SHAPE = 1600 / 1280;

/** Stands below everything in wide windows: seen beside screens that don't fill them, and between two that do. */
export class BackGroundView extends BaseView {
  override skinName = 'login/prefabs/view/BackGroundView';
  override isBlockInputEvents = false;
  override isPlayDefaultCloseSound = false;
  override ignoreWidgetTopAdjust = true;
  override ignoreWidgetBottomAdjust = true;
  private readonly ui = this.parts({ img_left: Node, img_right: Node });

  override updateView(): void {
    this.fit();
  }

  override addEvents(): void {
    this.hear(this.root, NodeEvent.SizeChanged, this.fit);
  }

  /** Each takes half of the window; what is too high stands over its edges. */
  private fit(): void {
    const { width, height } = this.root;
    const half = width > DESIGN_WIDTH ? width / 2 : 0;
    const { img_left, img_right } = this.ui;
    for (const side of [img_left, img_right]) side.setSize(half, Math.max(height, half * SHAPE));
  }
}
