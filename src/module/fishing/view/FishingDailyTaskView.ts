import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { TimerManager } from '#core/utils/time/TimerManager';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TimerComponent } from '#framework/view/text/TimerComponent';
import { TaskModule } from '#module/task/TaskModule';
import { TaskModuleEventType } from '#module/task/TaskModuleEventType';
import { TaskType } from '#proxy/proto/TaskProto';
import { refreshCosts } from '../orders';

/** The three orders of the day. Each can be exchanged for another one. */
export class FishingDailyTaskView extends BasePanel {
  override skinName = 'fishing/prefabs/fishingDailyView';
  private readonly ui = this.parts({
    content: ScrollerListComponent,
    lb_countDown: TimerComponent,
    resourceBar: ResourceBarComponent,
  });

  override initRunData(): void {
    const [ticket] = refreshCosts();
    if (ticket) this.ui.resourceBar.setData({ data: [[ticket[0], ticket[1], true]] });
  }

  /** Also runs when the next day brings new orders, which restarts the countdown. */
  override updateView(): void {
    this.ui.lb_countDown.startTimer(TimerManager.getLeftTime([23, 59, 59]));
    this.ui.content.setData(TaskModule.Ins.tasksOf(TaskType.FishingDaily), { keepPlace: true });
  }

  override addEvents(): void {
    this.hear(TaskModule.Ins, TaskModuleEventType.FishingDailyTaskInfoUpdate, this.updateView);
  }
}
