import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { NoticeType } from '#module/notice/NoticeType';
import { HomePart } from './HomePart';

const TIME = 0.3;
const FAR = -600;
/** Below a closed drawer's height. */
const DEEPER = 50;
const BUTTON = 128;

/** What isn't needed daily: it slides up over the shelf. */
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
    this.ui.LEFT.y = FAR;
  }

  override addEvents(): void {
    this.hear(this.ui.btn_left_bottom, BtnEventType.OnTouchTap, this.onTap);
    NoticeMgr.Ins.addNoticeListenerFromCustom(NoticeType.HangupLeftBottomBtn, this.ui.btn_left_bottom_red);
  }

  override removeEvents(): void {
    NoticeMgr.Ins.removeNoticeListener(NoticeType.HangupLeftBottomBtn, this.ui.btn_left_bottom_red.node);
  }

  /** Its buttons have been hung in. */
  update(): void {
    const { LEFT, LEFT_BOTTOM_BG, drawer, btn_left_bottom } = this.ui;
    const count = LEFT.childrenCount;
    btn_left_bottom.node.active = count > 0;
    if (count === this.count) return;
    this.count = count;
    this.motion?.stop();
    LEFT.y = this.isOpen ? 0 : -BUTTON * count;
    drawer.active = this.isOpen && count > 0;
    LEFT_BOTTOM_BG.opacity = drawer.active ? 0 : 255;
  }

  private onTap(): void {
    const { LEFT, LEFT_BOTTOM_BG, drawer } = this.ui;
    this.isOpen = !this.isOpen;
    this.motion?.stop();
    // The mask costs something in each picture, so it is there only while something shows.
    drawer.active = true;
    LEFT_BOTTOM_BG.opacity = 255;
    this.motion = tween(LEFT)
      .to(TIME, { y: this.isOpen ? 0 : -LEFT.height - DEEPER }, { easing: 'InOutBack' })
      .call(() => {
        drawer.active = this.isOpen;
        // Nothing of the shelf peeps out from behind.
        LEFT_BOTTOM_BG.opacity = this.isOpen ? 0 : 255;
      })
      .start();
  }
}
