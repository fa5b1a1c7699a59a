import { Node, NodeEvent } from '#engine/scene/Node';
import { BaseView } from '#framework/view/base/BaseView';

const DESIGN_WIDTH = 720;
/** Height of the pictures, relative to their width. */
const ASPECT_RATIO = 1600 / 1280;

/** Pictures below all views in wide windows, visible beside narrow screens and while screens change. */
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

  /** Each picture fills half of the window. Its height may exceed the window's. */
  private fit(): void {
    const { width, height } = this.root;
    const halfWidth = width > DESIGN_WIDTH ? width / 2 : 0;
    const { img_left, img_right } = this.ui;
    for (const side of [img_left, img_right])
      side.setSize(halfWidth, Math.max(height, halfWidth * ASPECT_RATIO));
  }
}
