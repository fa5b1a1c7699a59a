import { BTN_COLOR } from '#core/constant/ClientEnum';
import { TimerManager } from '#core/utils/time/TimerManager';
import type { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import type { Timers } from '#runtime/Timers';

/** Minimum seconds between two refreshes. */
const REFRESH_INTERVAL = 5;

/** Limits how often a list of players can be refreshed, and counts down on the button. */
export class RefreshWait {
  /** `since` returns the server time of the last refresh. */
  constructor(private readonly since: () => number) {}

  /** `timers`: those of the button's screen. */
  show(button: CommonButtonComponent, timers: Timers): void {
    const draw = () => {
      const { left } = this;
      const color = left > 0 ? BTN_COLOR.GRAY : BTN_COLOR.YELLOW;
      if (button.color !== color) button.color = color;
      button.string = left > 0 ? `${left}s` : i18n('刷 新');
    };
    draw();
    timers.every(1, draw, clock);
  }

  ask(request: () => void): void {
    if (this.left > 0) PopMgr.Ins.show(i18n('${0}秒后可刷新', this.left));
    else request();
  }

  private get left(): number {
    return Math.max(0, this.since() + REFRESH_INTERVAL - TimerManager.getServerTime());
  }
}
