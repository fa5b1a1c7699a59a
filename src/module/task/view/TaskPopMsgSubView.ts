import { TouchType } from '#engine/input/EventTouch';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { EventSubView } from '#framework/view/base/SubView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import { PoolMgr } from '#runtime/PoolMgr';
import { UpdateMgr } from '#runtime/UpdateMgr';
import { TaskModuleEventType, TaskPopType } from '../TaskModuleEventType';
import { toastTargets } from '../toastTargets';
import type { TaskAchievePopInfoVo } from '../Vos/TaskAchievePopInfoVo';
import { TaskView } from '../views';

/** A toast that slides in and out. A tap opens the tasks or the activity that it is about. */
export class TaskPopMsgSubView extends EventSubView {
  /** Units per second. */
  static readonly MoveSpeed = 700;
  /** Seconds for which the toast stays in its place. */
  static readonly MoveStayTime = 3;

  info: TaskAchievePopInfoVo | undefined;
  toY = 0;
  private readonly ui = this.parts({
    title_lb: Label,
    desc_lb: Label,
    more_lb: Label,
    progress_bar: commonProgressBar,
  });
  private isMoving = false;
  private fadesOut = false;
  private isLast = false;

  get height(): number {
    return this.root.height;
  }

  override init(node: Node): void {
    super.init(node);
    node.on(TouchType.TOUCH_END, this.handleTap, this);
  }

  /** `more`: number of further toasts that this one stands for. */
  updateInfo(info: TaskAchievePopInfoVo, more = 0): void {
    this.info = info;
    const { title_lb, desc_lb, more_lb, progress_bar } = this.ui;
    const { titleStr, descStr, curValue, maxValue } = info;
    title_lb.string = titleStr;
    desc_lb.string = descStr;
    more_lb.string = more ? `+${more}` : '';
    const ground = this.root.getComponent(GameSprite);
    if (ground) ground.source = curValue < maxValue ? 'kit/card_light' : 'kit/card_gold';
    progress_bar.node.active = maxValue > 0;
    if (maxValue <= 0) return;
    // The bar fills up from empty.
    progress_bar.init(0, maxValue);
    progress_bar.curValue = curValue;
  }

  move(fromY: number, toY: number, fadesOut = false, isLast = false): void {
    this.root.active = true;
    this.root.y = fromY;
    Object.assign(this, { toY, fadesOut, isLast, isMoving: true });
    UpdateMgr.addLateUpdateHandler(this);
  }

  stopMove(): void {
    UpdateMgr.removeLateUpdateHandler(this);
    this.isMoving = false;
    if (this.isLast) this.dispatchEvent(TaskModuleEventType.TaskAchievePopComplete);
  }

  onLateUpdate(dt: number): void {
    const { root, toY } = this;
    const [distance, step] = [toY - root.y, TaskPopMsgSubView.MoveSpeed * dt];
    if (!this.isMoving || Math.abs(distance) < step) {
      if (this.isMoving) root.y = toY;
      this.stopMove();
      return;
    }
    root.y += Math.sign(distance) * step;
    root.opacity = this.fadesOut ? Math.min(255, (Math.abs(toY - root.y) / this.height) * 255) : 255;
  }

  recover(): void {
    UpdateMgr.removeLateUpdateHandler(this);
    this.clearListeners();
    if (this.root?.isValid) {
      this.root.off(TouchType.TOUCH_END, this.handleTap, this);
      Object.assign(this.root, { opacity: 255, active: false });
      this.root.removeFromParent();
    }
    if (this.info) PoolMgr.recover(this.info);
    this.info = undefined;
    Object.assign(this, { toY: 0, fadesOut: false, isLast: false, isMoving: false });
  }

  private handleTap(): void {
    const { popType, jumpCode } = this.info ?? {};
    if (popType === TaskPopType.Task) UIMgr.Ins.open(TaskView, UILayerType.View, { task_view: jumpCode });
    else if (popType === TaskPopType.Activity) {
      UIMgr.Ins.closeByLayerType(UILayerType.View);
      toastTargets.openActivity(jumpCode ?? 0);
    } else return;
    // Removes the toast at once, as it would cover the screen that it has opened.
    this.isLast = true;
    this.stopMove();
  }
}
