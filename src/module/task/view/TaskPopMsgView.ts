import { Node } from '#engine/scene/Node';
import { BaseView } from '#framework/view/base/BaseView';
import { MomentMgr } from '#framework/view/MomentMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonEffectView } from '#module/common/views';
import { PoolMgr } from '#runtime/PoolMgr';
import { TaskModule } from '../TaskModule';
import { TaskModuleEventType } from '../TaskModuleEventType';
import { TaskPopMsgSubView } from './TaskPopMsgSubView';

/** Height of a toast while it stays, from the screen's upper edge. */
const VISIBLE_Y = -44;
/** Height of a toast outside the screen, where it comes from and goes to. */
const HIDDEN_Y = 40;
/** Seconds between checks whether the toast's place is free. */
const CHECK_INTERVAL = 0.3;

/** Shows the queued toasts, and closes when there are none. Toasts that wait at the same time are merged into one. */
export class TaskPopMsgView extends BaseView {
  override skinName = 'task/prefabs/view/taskPopMsgView';
  override isBlockInputEvents = false;
  override isPlayDefaultCloseSound = false;
  private readonly ui = this.parts({ toastPlace: Node, toast: Node });
  private shown: TaskPopMsgSubView | undefined;

  override updateView(): void {
    // Delayed, as `MomentMgr` may be about to open a screen for the same event.
    const { timers } = this;
    const isWaiting = timers.has(this.next) || timers.has(this.showToast);
    if (!this.shown && !isWaiting) timers.after(CHECK_INTERVAL, this.next);
  }

  override onClose(): void {
    this.putAway();
  }

  /** Whether a banner takes the place of toasts, or a moment or a screen that still loads would hide them. */
  private get mustWait(): boolean {
    const { covers, front } = UIMgr.Ins.place;
    const moments = MomentMgr.Ins;
    return (
      UIMgr.Ins.isOpen(CommonEffectView) ||
      // The next moment begins shortly after the last screen has gone.
      UIMgr.Ins.isClosing ||
      moments.isPassing ||
      moments.isDue ||
      Boolean(front?.view?.stays) ||
      covers.some(({ view }) => !view)
    );
  }

  private next(): void {
    if (this.mustWait) {
      this.timers.after(CHECK_INTERVAL, this.next);
      return;
    }
    const first = TaskModule.Ins.taskPopInfoQueue.get(0);
    if (first) this.timers.after(first.delayTime / 1000, this.showToast);
    else this.close(false);
  }

  private showToast(): void {
    const queue = TaskModule.Ins.taskPopInfoQueue;
    const info = queue.pop();
    if (!info) {
      this.close(false);
      return;
    }
    const more = queue.length;
    for (const other of queue) PoolMgr.recover(other);
    queue.clear();
    const { toastPlace, toast } = this.ui;
    const view = PoolMgr.impl(TaskPopMsgSubView);
    this.shown = view;
    if (toast.parent !== toastPlace) toastPlace.addChild(toast);
    // While a screen is open, taps pass through the toast to the screen.
    toast.touchless = UIMgr.Ins.place.front !== undefined;
    view.init(toast);
    view.updateInfo(info, more);
    view.move(HIDDEN_Y, VISIBLE_Y);
    view.addListener(TaskModuleEventType.TaskAchievePopComplete, this.onGone, this);
    const seconds = TaskPopMsgSubView.MoveStayTime + (HIDDEN_Y - VISIBLE_Y) / TaskPopMsgSubView.MoveSpeed;
    this.timers.after(seconds, () => view.move(VISIBLE_Y, HIDDEN_Y, true, true));
  }

  private onGone(): void {
    this.timers.end();
    this.putAway();
    this.next();
  }

  private putAway(): void {
    if (this.shown) PoolMgr.recover(this.shown);
    this.shown = undefined;
  }
}
