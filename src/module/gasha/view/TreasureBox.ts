import { TouchType } from '#engine/input/EventTouch';
import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { GameSpine } from '#extension/game/GameSpine';
import { SubView } from '#framework/view/base/SubView';
import { clock } from '#runtime/Clock';

/** Milliseconds after which nobody waits any longer for the end of the animation. */
const LONGEST = 3000;
/** How the box comes to the front, from its place on the floor. */
const COMING = 0.25;
const IN_FRONT = { y: -185, scale: 1.45 };

/** The box of the recruiting scene: the room goes dark around it, it shakes, and then it opens. */
export class TreasureBox extends SubView {
  private readonly ui = this.parts({
    sp5: GameSpine,
    moment: Node,
    momentRays: Node,
    sparks: Node,
  });
  private place = { y: 0, scale: 1 };
  private onOpened: (() => void) | undefined;
  private patience = 0;

  override init(root: Node): void {
    super.init(root);
    const { sp5, moment } = this.ui;
    this.place = { y: sp5.node.y, scale: sp5.node.scaleX };
    // Who can't wait needn't.
    moment.on(TouchType.TOUCH_END, () => this.finish());
  }

  /** Whether it is still opening. */
  get isOpening(): boolean {
    return this.onOpened !== undefined;
  }

  /** Whether it stands in front: it opens, or what is in it is still to come. */
  get isInFront(): boolean {
    return this.ui.moment.active;
  }

  open(onOpened: () => void): void {
    const { sp5, moment, momentRays, sparks } = this.ui;
    this.onOpened = onOpened;
    moment.active = true;
    tween(sp5.node).to(COMING, IN_FRONT, { easing: 'OutBack' }).start();
    tween(momentRays).by(40, { angle: -360 }).repeatForever().start();
    tween(sparks).to(0.4, { scale: 1.12 }).to(0.4, { scale: 0.92 }).repeatForever().start();
    sp5.setCompleteListener(({ animation }) => animation?.name === 'kaixiang' && this.finish());
    sp5.play('kaixiang', false, true);
    AudioMgr.Ins.playSound(AudioConfig.UI_Recruit);
    this.patience = clock.after(LONGEST, () => this.finish());
  }

  /** Back to where it stood, whatever it was doing. */
  close(): void {
    this.onOpened = undefined;
    this.rest();
    const { sp5, moment, momentRays, sparks } = this.ui;
    for (const node of [sp5.node, momentRays, sparks]) stopTweens(node);
    Object.assign(sp5.node, { y: this.place.y });
    sp5.node.setScale(this.place.scale);
    moment.active = false;
  }

  /** The room stays dark: the answer is still to come. */
  private finish(): void {
    const { onOpened } = this;
    this.onOpened = undefined;
    this.rest();
    onOpened?.();
  }

  private rest(): void {
    clock.cancel(this.patience);
    this.ui.sp5.setCompleteListener(undefined);
    this.ui.sp5.play('daiji', true);
  }
}
