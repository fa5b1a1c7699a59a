import { type EventTouch, TouchType } from '#engine/input/EventTouch';
import { type BtnEvents, BtnEventType } from '#extension/components/BtnEventType';
import { GameButton } from '#extension/game/GameButton';

/** Seconds until a button that is held down repeats its tap. */
const REPEAT_DELAY = 0.4;
const REPEAT_INTERVAL = 0.1;

/** A button that repeats its tap while it is held down. The release then doesn't count as another tap. */
export class LongTouchButtonComponent extends GameButton {
  private hasRepeated = false;

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, TouchType.TOUCH_START, this.startRepeating);
    this.hear(this.node, TouchType.TOUCH_END, this.stopRepeating);
    this.hear(this.node, TouchType.TOUCH_CANCEL, this.stopRepeating);
  }

  override dispatchEvent<K extends keyof BtnEvents>(event: K, ...values: BtnEvents[K]): void {
    if (event !== BtnEventType.OnTouchTap || !this.hasRepeated) super.dispatchEvent(event, ...values);
  }

  private startRepeating(touch: EventTouch): void {
    this.stopRepeating();
    this.hasRepeated = false;
    this.timers.after(REPEAT_DELAY, () => {
      this.hasRepeated = true;
      this.timers.every(REPEAT_INTERVAL, () => this.repeat(touch));
      this.repeat(touch);
    });
  }

  private repeat(touch: EventTouch): void {
    if (!this.blockClickEvent) super.dispatchEvent(BtnEventType.OnTouchTap, touch);
  }

  private stopRepeating(): void {
    this.timers.end();
  }
}
