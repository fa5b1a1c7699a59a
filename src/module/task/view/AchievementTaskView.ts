import { SecondAchievementLevelLO } from '#config/table/tasks';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BaseView } from '#framework/view/base/BaseView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import { RewardQueue } from '#module/common/entites/RewardQueue';
import { CommonRewardPreviewView, CommonRewardView } from '#module/common/views';
import { TaskType } from '#proxy/proto/TaskProto';
import { i18n } from '#runtime/i18n';
import { inOrder, type TaskItemVo } from '../items/TaskItem';
import { TaskModule } from '../TaskModule';
import { TaskModuleEventType } from '../TaskModuleEventType';

/** Number of points from the first level to this one. */
const pointsTo = (level: number) =>
  SecondAchievementLevelLO.store.getValues().reduce((sum, row) => sum + (row.level < level ? row.exp : 0), 0);

/** The achievements, and the rewards for the levels that their points reach. */
export class AchievementTaskView extends BaseView {
  override skinName = 'task/prefabs/view/achievement_task_view';
  private readonly ui = this.parts({
    sl_root: ScrollerListComponent,
    grade_lb1: Label,
    grade_lb2: Label,
    taskProgressBar: commonProgressBar,
    cur_level_lb: Label,
    icon: GameButton,
    level_reward_rp_img: Node,
  });
  private motion: Tween<Node> | undefined;
  private readonly levelRewards = new RewardQueue();

  override updateView(): void {
    this.ui.sl_root.setData(this.rows());
    this.drawScore();
  }

  override addEvents(): void {
    const store = TaskModule.Ins;
    const { UpdateAchievementViewByTaskRefresh, UpdateAchievementInfo } = TaskModuleEventType;
    this.onTap(this.ui.icon, this.onChest);
    this.hear(store, UpdateAchievementViewByTaskRefresh, () =>
      this.ui.sl_root.setData(this.rows(), { keepPlace: true }),
    );
    this.hear(store, UpdateAchievementInfo, this.drawScore);
    this.hear(store, TaskModuleEventType.GetSecondAchievementLevelRewardRResponse, (reward) =>
      this.levelRewards.add(reward),
    );
    this.hear(UIMgr.Ins, UIEventType.Close, (name) => {
      if (name === CommonRewardView.name) this.levelRewards.showNext();
    });
  }

  override hide(): void {
    super.hide();
    this.swing(false);
    this.levelRewards.showAll();
  }

  private rows(): TaskItemVo[] {
    const tasks = TaskModule.Ins.tasksOf(TaskType.SecondAchievement);
    return inOrder(tasks).map((taskVo) => ({ alterOptiId: taskVo.code, taskVo, isShowBaseItem: true }));
  }

  private drawScore(): void {
    const { ui } = this;
    const { level = 0, levelTargeted = [], exp = 0 } = TaskModule.Ins.secAchInfo ?? {};
    const ready = TaskModule.Ins.getReceiveLevel();
    const maxLevel = SecondAchievementLevelLO.store.length;
    const claimed = levelTargeted[levelTargeted.length - 1] ?? 0;
    const need = pointsTo(claimed < maxLevel ? claimed + 1 : level);
    const points = pointsTo(level) + exp;
    const missing = Math.max(0, need - points);
    const hasAllRewards = level >= maxLevel && !ready;
    const levelPoints = SecondAchievementLevelLO.get(level)?.exp ?? 1;
    ui.cur_level_lb.string = String(Math.max(1, claimed));
    ui.grade_lb1.string = hasAllRewards
      ? i18n('成就奖励已全部领取！')
      : i18n(missing ? '距离成就奖励领取还差${0}积分' : '距离成就奖励领取还差${0}积分@ready', missing);
    // The first reward needs no points.
    ui.grade_lb2.string = need ? i18n('成就积分：${0}/${1}', points, need) : '';
    ui.taskProgressBar.init(levelPoints - missing, levelPoints);
    ui.icon.node.active = !hasAllRewards;
    UIUtils.setGrey(ui.icon.node, !ready);
    ui.level_reward_rp_img.active = ready > 0;
    this.swing(ready > 0);
  }

  private swing(on: boolean): void {
    if (on === Boolean(this.motion)) return;
    const { node } = this.ui.icon;
    this.motion?.stop();
    node.setScale(1);
    this.motion = on
      ? tween(node)
          .to(1, { scaleX: 1.05, scaleY: 1 })
          .to(1, { scaleX: 1, scaleY: 1.05 })
          .repeatForever()
          .start()
      : undefined;
  }

  private onChest(): void {
    const store = TaskModule.Ins;
    const ready = store.getReceiveLevel();
    const next = SecondAchievementLevelLO.get((store.secAchInfo?.level ?? 0) + 1);
    if (ready) store.GetSecondAchievementLevelReward(ready);
    else if (next) UIMgr.Ins.open(CommonRewardPreviewView, UILayerType.View, { entityList: next.rewards });
  }
}
