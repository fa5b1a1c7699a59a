import { Label } from '#engine/text/Label';
import { BasePanel } from '#framework/view/base/BasePanel';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { NoticeType } from '#module/notice/NoticeType';
import { i18n } from '#runtime/i18n';
import { TaskViewType } from '../TaskModuleEventType';
import { AchievementTaskView, DailyTaskView, WeeklyTaskView } from '../views';

const { Task_Daily, Task_Weekly, Task_SecondAchievemen } = NoticeType;
const tabs = [
  {
    index: TaskViewType.DailyTask,
    text: '每日任务',
    title: '每日任务',
    notice: Task_Daily,
    page: DailyTaskView,
  },
  {
    index: TaskViewType.WeeklyTask,
    text: '每周任务',
    title: '每周任务',
    notice: Task_Weekly,
    page: WeeklyTaskView,
  },
  {
    index: TaskViewType.Achievement,
    text: '成就',
    title: '成就',
    notice: Task_SecondAchievemen,
    page: AchievementTaskView,
  },
];

/** Panel with the daily tasks, the weekly tasks and the achievements. */
export class TaskView extends BasePanel<{ task_view?: TaskViewType } | undefined> {
  override skinName = 'task/prefabs/view/taskView';
  private readonly ui = this.parts({
    bottomTabbar: TabBarComponent,
    gp_content: ViewStackComponent,
    title: Label,
  });
  private curSelectIndex = TaskViewType.None;

  override initRunData(data?: { task_view?: TaskViewType }): void {
    this.curSelectIndex = TaskViewType.None;
    const { bottomTabbar } = this.ui;
    bottomTabbar.onItemSelectCallback = (index) => this.showPage(index);
    bottomTabbar.setData(tabs.map(({ index, text, notice }) => ({ index, text, notice })));
    bottomTabbar.setIndex(data?.task_view ?? TaskViewType.DailyTask);
  }

  private showPage(index: TaskViewType): void {
    const tab = tabs.find((tab) => tab.index === index);
    if (!tab || (index === this.curSelectIndex && !this.ui.gp_content.isEmpty)) return;
    this.curSelectIndex = index;
    this.ui.title.string = i18n(tab.title);
    this.ui.gp_content.open(tab.page);
  }
}
