import { Ladder } from '#component/ui/row/Ladder';
import { RowState } from '#component/ui/row/RowState';
import { DailyTaskBoxRewardLO, WeekTaskBoxRewardLO } from '#config/table/tasks';
import { Widget } from '#engine/layout/Widget';
import { GameButton } from '#extension/game/GameButton';
import { BaseView } from '#framework/view/base/BaseView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonRewardPreviewView } from '#module/common/views';
import { TaskType } from '#proxy/proto/TaskProto';
import { i18n } from '#runtime/i18n';
import { inOrder, type TaskItemVo } from '../items/TaskItem';
import { TaskModule } from '../TaskModule';
import { TaskModuleEventType } from '../TaskModuleEventType';

/** Height that the button below the list needs. */
const BUTTON_HEIGHT = 104;

/** Page of the daily or weekly tasks, with the reward boxes that their points open. */
export abstract class ScorePage extends BaseView {
  protected abstract readonly type: TaskType.Daily | TaskType.Week;
  private readonly ui = this.parts({ ladder: Ladder, sl_root: ScrollerListComponent, btn_all: GameButton });

  override updateView(): void {
    this.ui.sl_root.setData(this.rows());
    this.drawScore();
  }

  override addEvents(): void {
    const store = TaskModule.Ins;
    const isDay = this.type === TaskType.Daily;
    const { UpdateTaskViewByTaskRefresh, WeekTaskListInfoUpdate } = TaskModuleEventType;
    const { DailyTaskInfoUpdate, WeekTaskBaseInfoUpdate } = TaskModuleEventType;
    this.hear(store, isDay ? UpdateTaskViewByTaskRefresh : WeekTaskListInfoUpdate, () => {
      this.ui.sl_root.setData(this.rows(), { keepPlace: true });
      this.drawScore();
    });
    this.hear(store, isDay ? DailyTaskInfoUpdate : WeekTaskBaseInfoUpdate, this.drawScore);
    this.onTap(this.ui.btn_all, () => store.GetTaskAllReward(this.type));
  }

  private rows(): TaskItemVo[] {
    return inOrder(TaskModule.Ins.tasksOf(this.type)).map((taskVo) => ({
      alterOptiId: taskVo.code,
      taskVo,
      isShowBaseItem: false,
    }));
  }

  private get boxes() {
    const { store } = this.type === TaskType.Daily ? DailyTaskBoxRewardLO : WeekTaskBoxRewardLO;
    return [...store].slice(0, TaskModule.BOX_NUM);
  }

  private drawScore(): void {
    const store = TaskModule.Ins;
    const isDay = this.type === TaskType.Daily;
    const value = (isDay ? store.dailyTaskInfo : store.weekTask)?.exp ?? 0;
    const ready = store.readyBoxes(this.type);
    const stateOf = (at: number) =>
      ready.includes(at) ? RowState.Ready : value >= at ? RowState.Done : RowState.Open;
    this.ui.ladder.data = {
      value,
      caption: isDay ? i18n('日活跃') : i18n('周活跃'),
      steps: this.boxes.map(({ progress }) => ({ at: progress, state: stateOf(progress) })),
      onTap: (index) => this.onBox(index),
    };
    const claimable = store.tasksOf(this.type).filter((task) => task.isReady);
    const hasButton = claimable.length > 1;
    this.ui.btn_all.node.active = hasButton;
    const list = this.ui.sl_root.getComponent(Widget);
    if (list) list.bottom = hasButton ? BUTTON_HEIGHT : 0;
  }

  private onBox(index: number): void {
    const box = this.boxes[index];
    if (!box) return;
    if (TaskModule.Ins.readyBoxes(this.type).includes(box.progress)) TaskModule.Ins.openBoxes(this.type);
    else UIMgr.Ins.open(CommonRewardPreviewView, UILayerType.View, { entityList: box.rewards });
  }
}
