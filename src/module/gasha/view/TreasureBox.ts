import { TouchType } from '#engine/input/EventTouch';
import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { GameSpine } from '#extension/game/GameSpine';
import { SubView } from '#framework/view/base/SubView';

/** Seconds after which the box counts as open, even if its animation hasn't ended. */
const OPENING_TIMEOUT = 3;
/** Seconds in which the box moves to the front. */
const MOVE_TIME = 0.25;
const FRONT_PLACE = { y: -185, scale: 1.45 };

/** The box of the recruiting scene: the room goes dark around it, it shakes, and then it opens. */
export class TreasureBox extends SubView {
  private readonly ui = this.parts({
    sp5: GameSpine,
    moment: Node,
    sparks: Node,
  });
  private place = { y: 0, scale: 1 };
  private onOpened: (() => void) | undefined;

  override init(root: Node): void {
    super.init(root);
    const { sp5, moment } = this.ui;
    this.place = { y: sp5.node.y, scale: sp5.node.scaleX };
    // A tap skips the animation.
    moment.on(TouchType.TOUCH_END, () => this.finish());
  }

  /** Whether it is still opening. */
  get isOpening(): boolean {
    return this.onOpened !== undefined;
  }

  /** Whether the box is in front, from its opening until the rewards show. */
  get isInFront(): boolean {
    return this.ui.moment.active;
  }

  open(onOpened: () => void): void {
    const { sp5, moment, sparks } = this.ui;
    this.onOpened = onOpened;
    moment.active = true;
    tween(sp5.node).to(MOVE_TIME, FRONT_PLACE, { easing: 'OutBack' }).start();
    tween(sparks).to(0.4, { scale: 1.12 }).to(0.4, { scale: 0.92 }).repeatForever().start();
    sp5.setCompleteListener(({ animation }) => animation?.name === 'kaixiang' && this.finish());
    sp5.play('kaixiang', false, true);
    AudioMgr.Ins.playSound(AudioConfig.UI_Recruit);
    this.timers.after(OPENING_TIMEOUT, this.finish);
  }

  /** Stops all animations and moves the box back to its place. */
  close(): void {
    this.onOpened = undefined;
    this.rest();
    const { sp5, moment, sparks } = this.ui;
    for (const node of [sp5.node, sparks]) stopTweens(node);
    Object.assign(sp5.node, { y: this.place.y });
    sp5.node.setScale(this.place.scale);
    moment.active = false;
  }

  /** Ends the animation and calls `onOpened`. The box stays in front until the reply has come. */
  private finish(): void {
    const { onOpened } = this;
    this.onOpened = undefined;
    this.rest();
    onOpened?.();
  }

  private rest(): void {
    this.timers.stop(this.finish);
    this.ui.sp5.setCompleteListener(undefined);
    this.ui.sp5.play('daiji', true);
  }
}
