import { Node } from '#engine/scene/Node';
import { BaseView } from '#framework/view/base/BaseView';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonEffectView } from '#module/common/views';
import { PoolMgr } from '#runtime/PoolMgr';
import { TimeMgr } from '#runtime/TimeMgr';
import { TaskModule } from '../TaskModule';
import { TaskModuleEventType } from '../TaskModuleEventType';
import { TaskPopMsgSubView } from './TaskPopMsgSubView';

/** From the middle of the upper edge: where a toast rests, and where it comes from. */
const [REST, OUT] = [-44, 40];
/** Seconds until it looks again whether its place is free. */
const LOOK = 0.3;

/** Shows what the queue of toasts holds, and goes when it is empty. Those that wait at the same time become one. */
export class TaskPopMsgView extends BaseView {
  override skinName = 'task/prefabs/view/taskPopMsgView';
  override isBlockInputEvents = false;
  override isPlayDefaultCloseSound = false;
  private readonly ui = this.parts({ toastPlace: Node, toast: Node });
  private shown: TaskPopMsgSubView | undefined;
  private timer = 0;

  override updateView(): void {
    // What has brought the news may be about to open a moment.
    if (!this.shown && !this.timer) this.after(LOOK, () => this.next());
  }

  override onClose(): void {
    TimeMgr.remove(this.timer);
    this.timer = 0;
    this.putAway();
  }

  /** Other banners have the same place, and a moment would hide it. Both go by themselves. */
  private get mustWait(): boolean {
    const { covers, front } = UIMgr.Ins.place;
    return (
      UIMgr.Ins.isOpen(CommonEffectView) || Boolean(front?.view?.stays) || covers.some(({ view }) => !view)
    );
  }

  private next(): void {
    if (this.mustWait) {
      this.after(LOOK, () => this.next());
      return;
    }
    const first = TaskModule.Ins.taskPopInfoQueue.get(0);
    if (first) this.after(first.delayTime / 1000, () => this.showNews());
    else this.close(false);
  }

  private showNews(): void {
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
    // Over a screen a tap is meant for the screen.
    toast.touchless = UIMgr.Ins.place.front !== undefined;
    view.init(toast);
    view.updateInfo(info, more);
    view.move(OUT, REST);
    view.addListener(TaskModuleEventType.TaskAchievePopComplete, this.onGone, this);
    const seconds = TaskPopMsgSubView.MoveStayTime + (OUT - REST) / TaskPopMsgSubView.MoveSpeed;
    this.after(seconds, () => view.move(REST, OUT, true, true));
  }

  private onGone(): void {
    TimeMgr.remove(this.timer);
    this.timer = 0;
    this.putAway();
    this.next();
  }

  private putAway(): void {
    if (this.shown) PoolMgr.recover(this.shown);
    this.shown = undefined;
  }

  private after(seconds: number, action: () => void): void {
    this.timer = TimeMgr.callLater(seconds, () => {
      this.timer = 0;
      action();
    });
  }
}
