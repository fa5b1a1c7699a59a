import { type EventTouch, TouchType } from '#engine/input/EventTouch';
import { type BtnEvents, BtnEventType, GameButton } from '#extension/game/GameButton';
import { TimeMgr } from '#runtime/TimeMgr';

const FIRST_WAIT = 0.4;
const EACH = 0.1;

/** A button whose tap repeats while it is held. The release after that is no tap of its own. */
export class LongTouchButtonComponent extends GameButton {
  private timer = 0;
  private hasRepeated = false;

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, TouchType.TOUCH_START, this.hold);
    this.hear(this.node, TouchType.TOUCH_END, this.letGo);
    this.hear(this.node, TouchType.TOUCH_CANCEL, this.letGo);
  }

  override onDisable(): void {
    super.onDisable();
    this.letGo();
  }

  override dispatchEvent<K extends keyof BtnEvents>(event: K, ...values: BtnEvents[K]): void {
    if (event !== BtnEventType.OnTouchTap || !this.hasRepeated) super.dispatchEvent(event, ...values);
  }

  private hold(touch: EventTouch): void {
    this.letGo();
    this.hasRepeated = false;
    this.timer = TimeMgr.Ins.callLater(FIRST_WAIT, () => {
      this.hasRepeated = true;
      this.timer = TimeMgr.Ins.callInterval(EACH, () => this.repeat(touch));
      this.repeat(touch);
    });
  }

  private repeat(touch: EventTouch): void {
    if (!this.blockClickEvent) super.dispatchEvent(BtnEventType.OnTouchTap, touch);
  }

  private letGo(): void {
    TimeMgr.Ins.remove(this.timer);
    this.timer = 0;
  }
}
