import type { SimpleLabelData } from '#component/attr/SimpleLabelItemRenderComponent';
import { BrightButtonComponent } from '#component/button/BrightButtonComponent';
import { FishingExpLO } from '#config/table/fishing';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { TaskModule } from '#module/task/TaskModule';
import { TaskModuleEventType } from '#module/task/TaskModuleEventType';
import { TaskType } from '#proxy/proto/TaskProto';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { FishingEventType, FishingModule } from '../FishingModule';
import { canRaiseLevel } from '../fishingDots';
import { fishingRequests } from '../fishingRequests';

const [DONE_COLOR, OPEN_COLOR] = ['#4ea32a', '#a98459'];

/** Attributes of the angler's level, and the tasks of the next breakthrough. */
export class FishingLevelView extends BasePanel {
  override skinName = 'fishing/prefabs/fishingLevelView';
  private readonly ui = this.parts({
    title_lb: Label,
    panelContent: Node,
    lb_cur_level_attr: Label,
    lb_next_level_attr: Label,
    arrow: Node,
    tasks: Node,
    list_task: ListView,
    lb_toast: Label,
    btn_upgrade: BrightButtonComponent,
    red_dot: Node,
  });

  override updateView(): void {
    const { ui, level } = this;
    ui.panelContent.active = level > 0;
    if (!level) return;
    ui.title_lb.string = i18n`渔夫等级Lv.${level}`;
    const [now, next] = [FishingExpLO.get(level), FishingExpLO.get(level + 1)];
    ui.lb_cur_level_attr.string = gainOf(now);
    ui.arrow.active = next !== undefined;
    ui.lb_next_level_attr.string = next ? gainOf(next) : i18n('已满级');
    this.drawBreakthrough();
  }

  override addEvents(): void {
    this.onTap(this.ui.btn_upgrade, this.breakThrough);
    this.hear(FishingModule.Ins, FishingEventType.FishingInfoUpdate, () => this.updateView());
    this.hear(FishingModule.Ins, FishingEventType.FishingExpInfoUpdate, () => this.updateView());
    this.hear(TaskModule.Ins, TaskModuleEventType.FishingLevelTaskInfoUpdate, this.drawBreakthrough);
  }

  private get level(): number {
    return FishingModule.Ins.fishingInfo?.fishingLevel ?? 0;
  }

  /** Shows the next breakthrough, also when it is many levels away. Those below the current level are done. */
  private drawBreakthrough(): void {
    const { ui, level } = this;
    const next = FishingExpLO.store
      .getValues()
      .find((row) => row.level >= level && readJson(row.taskList).length > 0);
    const isHere = next?.level === level;
    ui.tasks.active = next !== undefined;
    const tasks = next ? tasksOf(next) : [];
    ui.list_task.setData(next && isHere ? [experienceAt(next), ...tasks] : tasks);
    ui.btn_upgrade.node.active = isHere;
    const isReady = canRaiseLevel(FishingModule.Ins);
    ui.btn_upgrade.color = isReady ? BTN_COLOR.YELLOW : BTN_COLOR.GRAY;
    ui.red_dot.active = isReady;
    ui.lb_toast.node.active = !isHere;
    ui.lb_toast.string = next ? i18n`任务完成且渔夫等级达到${next.level}级可突破` : i18n('突破已达上限');
  }

  private breakThrough(): void {
    if (!canRaiseLevel(FishingModule.Ins)) {
      PopMgr.Ins.addMidMsg(i18n('请先完成所有突破任务'));
      return;
    }
    fishingRequests.breakThrough((failure) => failure || PopMgr.Ins.addMidMsg(i18n('突破成功')));
  }
}

const progress = (name: string, value: number, max: number): SimpleLabelData => {
  const nextlabelColor = value >= max ? DONE_COLOR : OPEN_COLOR;
  return { name: `${name}:`, curValue: '', nextValue: `${value}/${max}`, nextlabelColor };
};

/** Experience as a further task: a breakthrough also needs the full experience of its level. */
const experienceAt = ({ exp }: FishingExpLO) =>
  progress(i18n('渔夫经验'), FishingModule.Ins.fishingInfo?.fishingExp ?? 0, exp);

/** Tasks that the server hasn't sent yet are left out. */
function tasksOf({ taskList }: FishingExpLO): SimpleLabelData[] {
  const tasks = TaskModule.Ins.taskAllInfo.get(TaskType.FisherBreakthrough);
  return readJson(taskList).flatMap((code) => {
    const task = tasks?.get(code);
    return task?.config ? [progress(task.config.desc, task.key, task.target)] : [];
  });
}

/** "幸运:  +10" */
function gainOf(row: FishingExpLO | undefined): string {
  const [pair] = row?.attr ?? [];
  if (!pair) return '';
  const [type, value] = pair;
  const suffix = GeneralConfig.getAttrSuffix(type);
  return `${GeneralConfig.getFishingAttrName(type)}:  +${GeneralConfig.getFishingAttrValue(type, value)}${suffix}`;
}
