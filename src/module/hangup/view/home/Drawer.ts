import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { showOwnDot } from '#framework/service/notice/showDot';
import { UIMgr } from '#framework/view/UIMgr';
import { NoticeType } from '#module/notice/NoticeType';
import { HomePart } from './HomePart';

const SLIDE_TIME = 0.3;
/** Position of the drawer until its height is known. */
const INITIAL_Y = -600;
/** Additional distance by which the drawer moves down when it closes. */
const CLOSE_MARGIN = 50;
const BUTTON_HEIGHT = 128;

/** Drawer for buttons that aren't needed daily. It slides up over the lower bar. */
export class Drawer extends HomePart {
  private readonly ui = this.parts({
    btn_left_bottom: GameButton,
    btn_left_bottom_red: GameSprite,
    drawer: Node,
    LEFT: Node,
    LEFT_BOTTOM_BG: Node,
  });
  private isOpen = false;
  private count = -1;
  private motion: Tween<Node> | undefined;

  override init(node: Node): void {
    super.init(node);
    this.ui.LEFT.y = INITIAL_Y;
  }

  override addEvents(): void {
    this.onTap(this.ui.btn_left_bottom, this.toggle);
    showOwnDot(this, NoticeType.HangupLeftBottomBtn, this.ui.btn_left_bottom_red);
  }

  /** Adapts the drawer to the number of its buttons. */
  update(): void {
    const { LEFT, LEFT_BOTTOM_BG, drawer, btn_left_bottom } = this.ui;
    const count = LEFT.childrenCount;
    btn_left_bottom.node.active = count > 0;
    if (count === this.count) return;
    this.count = count;
    this.motion?.stop();
    LEFT.y = this.isOpen ? 0 : -BUTTON_HEIGHT * count;
    drawer.active = this.isOpen && count > 0;
    LEFT_BOTTOM_BG.opacity = drawer.active ? 0 : 255;
  }

  /** Slides the drawer down, so that it doesn't hide the lower bar for longer than the player needs it. */
  putAway(): void {
    if (!this.isOpen) return;
    this.toggle();
    // The second half of a double tap would press a button of the lower bar.
    UIMgr.Ins.ignoreSecondTap();
  }

  private toggle(): void {
    const { LEFT, LEFT_BOTTOM_BG, drawer } = this.ui;
    this.isOpen = !this.isOpen;
    this.motion?.stop();
    // The drawer is only active while it is visible, as its mask costs time in each frame.
    drawer.active = true;
    LEFT_BOTTOM_BG.opacity = 255;
    this.motion = tween(LEFT)
      .to(SLIDE_TIME, { y: this.isOpen ? 0 : -LEFT.height - CLOSE_MARGIN }, { easing: 'InOutBack' })
      .call(() => {
        drawer.active = this.isOpen;
        // Otherwise the lower bar's edges would show behind the open drawer.
        LEFT_BOTTOM_BG.opacity = this.isOpen ? 0 : 255;
      })
      .start();
  }
}
