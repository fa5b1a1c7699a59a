import { GrayEffect } from '#engine/effects/GrayEffect';
import { type EventTouch, TouchType } from '#engine/input/EventTouch';
import { type Tween, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { type BtnEvents, BtnEventType } from '#extension/components/BtnEventType';
import { ComponentListener } from '#extension/components/ComponentListener';

/** Seconds of the animation between the normal and the pressed size. */
const PRESS_TIME = 0.05;

/** The touch button: shrinks while pressed, plays a sound, and sends events for presses and taps. */
export class GameButton extends ComponentListener<BtnEvents> {
  static settings: readonly string[] = ['Scale', 'ClickSound', 'PressSound', 'grayEffect', 'shakeEnable'];

  /** Scale while pressed, relative to the normal one. */
  Scale = 0.95;
  /** Sound when a touch that began here ends; empty for none. */
  ClickSound = '';
  /** Sound when a touch starts here; empty for none. */
  PressSound = 'UI_Click1';
  grayEffect: GrayEffect | undefined;
  /** Whether a release asks for a short vibration. */
  shakeEnable = true;
  /** While true, no event is sent; sounds, vibration and scaling go on. */
  blockClickEvent = false;

  /** The fingers that press the button. Players also tap it with two thumbs in turn. */
  private readonly fingers = new Set<number>();
  private restX = 1;
  private restY = 1;
  private scaling: Tween<Node> | undefined;

  get isGrey(): boolean {
    return this.grayEffect?.enabled === true;
  }
  /** Greys the button. It still reacts to touches: the screen decides what a touch on it means. */
  set isGrey(on: boolean) {
    if (on) {
      this.grayEffect ??= this.node.getComponent(GrayEffect) ?? this.node.addComponent(GrayEffect);
      this.grayEffect.enabled = true;
    } else if (this.grayEffect) this.grayEffect.enabled = false;
  }

  override onLoad(): void {
    super.onLoad();
    const { node } = this;
    this.Scale = Math.max(this.Scale, 0.1);
    this.restX = node.scaleX;
    this.restY = node.scaleY;
  }

  override onEnable(): void {
    super.onEnable();
    this.node.on(TouchType.TOUCH_START, this.onPress, this);
    this.node.on(TouchType.TOUCH_END, this.onRelease, this);
    this.node.on(TouchType.TOUCH_CANCEL, this.onCancel, this);
  }

  override onDisable(): void {
    super.onDisable();
    this.node.off(TouchType.TOUCH_START, this.onPress, this);
    this.node.off(TouchType.TOUCH_END, this.onRelease, this);
    this.node.off(TouchType.TOUCH_CANCEL, this.onCancel, this);
    this.scaling?.stop();
    this.scaling = undefined;
    this.node.setScale(this.restX, this.restY);
  }

  private onPress(touch: EventTouch): void {
    this.scaleTo(this.Scale);
    this.send(BtnEventType.OnTouchStart, touch);
    this.fingers.add(touch.id);
    if (this.PressSound) AudioMgr.Ins.playSound(this.PressSound);
  }

  private onRelease(touch: EventTouch): void {
    this.scaleTo(1);
    this.send(BtnEventType.OnTouchEnd, touch);
    if (this.isTheBeginTouchItem(touch)) {
      if (this.isInside(touch)) this.send(BtnEventType.OnTouchTap, touch);
      if (this.ClickSound) AudioMgr.Ins.playSound(this.ClickSound);
      this.fingers.delete(touch.id);
    }
    if (this.shakeEnable) AudioMgr.Ins.vibrateShort();
  }

  private onCancel(touch: EventTouch): void {
    if (!touch.simulated) {
      const tapped = this.isTheBeginTouchItem(touch) && this.isInside(touch);
      this.send(tapped ? BtnEventType.OnTouchTap : BtnEventType.OnTouchReleaseOutSide, touch);
    }
    if (this.fingers.delete(touch.id)) this.scaleTo(1);
  }

  /** Whether the touch began on this button. */
  private isTheBeginTouchItem({ id }: EventTouch): boolean {
    return this.fingers.has(id);
  }

  private send(event: BtnEventType, touch: EventTouch): void {
    if (!this.blockClickEvent) this.dispatchEvent(event, touch);
  }

  /**
   * Compares with the unpressed size, so that a touch just outside the shrunken button still counts. Reads that size at
   * each touch, because layouts may resize a button after it has loaded.
   */
  private isInside(touch: EventTouch): boolean {
    const { node, Scale } = this;
    const point = touch.locationIn(node);
    const [x, y] = [
      point.x * Scale + node.width * node.anchorX,
      point.y * Scale + node.height * node.anchorY,
    ];
    return x >= 0 && y >= 0 && x <= node.width && y <= node.height;
  }

  private scaleTo(factor: number): void {
    this.scaling?.stop();
    // A listener of the release may have closed the screen.
    if (!this.enabledInHierarchy) return;
    this.scaling = tween(this.node)
      .to(PRESS_TIME, { scaleX: this.restX * factor, scaleY: this.restY * factor })
      .call(() => {
        this.scaling = undefined;
      })
      .start();
  }
}
