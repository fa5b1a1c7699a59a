import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { TimeMgr } from '#framework/runtime/TimeMgr';

const FIRST_WAIT = 0.4;
const EACH = 0.1;

/** A button whose tap repeats while it is held. */
export class LongTouchButtonComponent extends GameButton {
  private timer = 0;

  override onEnable(): void {
    super.onEnable();
    this.addListener(BtnEventType.OnTouchStart, this.hold, this);
    this.addListener(BtnEventType.OnTouchEnd, this.letGo, this);
    this.addListener(BtnEventType.OnTouchReleaseOutSide, this.letGo, this);
  }

  override onDisable(): void {
    super.onDisable();
    this.letGo();
  }

  private hold(_sender: unknown, [touch]: [unknown]): void {
    this.letGo();
    this.timer = TimeMgr.Ins.callLater(FIRST_WAIT, () => {
      const repeat = () => this.dispatchEvent(BtnEventType.OnTouchTap, touch);
      repeat();
      this.timer = TimeMgr.Ins.callInterval(EACH, repeat);
    });
  }

  private letGo(): void {
    TimeMgr.Ins.remove(this.timer);
    this.timer = 0;
  }
}
