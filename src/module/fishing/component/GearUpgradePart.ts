import type { SimpleAttrData } from '#component/attr/SimpleAttrComponent';
import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { TaskModule } from '#module/task/TaskModule';
import { TaskModuleEventType } from '#module/task/TaskModuleEventType';
import type { FishEquipInfo_Fishing_S2C } from '#proxy/proto/FishingProto';
import { captioned, i18n } from '#runtime/i18n';
import { FishingModule } from '../FishingModule';
import { fishingRequests } from '../fishingRequests';
import { gearLine } from '../gearSums';

const ARROW = 'common/ui/xq_img_jiantou';

/** Attributes of a piece's next level, with its price or the task of its breakthrough. */
export class GearUpgradePart extends BaseItemRender<FishEquipInfo_Fishing_S2C> {
  private readonly ui = this.parts({
    attrList: ListView,
    lb_empty: Label,
    lb_task_desc: Label,
    lb_task_not_done: Node,
    btn_up: ColorCostBtnComponent,
    btn_done: GameButton,
    redDot: Node,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.btn_up, this.raise);
    this.onTap(this.ui.btn_done, this.raise);
    this.hear(TaskModule.Ins, TaskModuleEventType.FishingEquipTaskInfoUpdate, this.redraw);
    this.hear(BagModule.Ins, BagModuleEventType.Update, this.redraw);
  }

  override dataChanged(): void {
    const { ui, data } = this;
    const step = FishingModule.Ins.gearStep(data);
    const next = FishingModule.Ins.gearStep(data, 1);
    const task = FishingModule.Ins.breakthroughOf(data);
    const nextValues = new Map(next?.attr);
    ui.attrList.setData(
      Array.from(new Map(step?.attr), ([type, value]): SimpleAttrData => {
        const change = next
          ? { nextValue: nextValues.get(type) ?? 0, arrow: ARROW }
          : { maxTip: i18n('(已满级)') };
        return { ...gearLine(type, value), ...change };
      }),
    );
    const needsTask = Boolean(step?.unlockTask);
    ui.btn_up.costs = step?.costs?.slice(0, 1) ?? [];
    ui.btn_up.node.active = !needsTask && next !== undefined;
    ui.lb_empty.node.active = !needsTask;
    ui.lb_empty.string = next ? i18n('未达到当前等级上限\n无法进行突破') : i18n('突破已达上限');
    ui.lb_task_desc.node.active = needsTask;
    ui.lb_task_desc.string = task?.config
      ? captioned(`${task.config.desc}:`, `${task.key}/${task.target}`)
      : '';
    const isReady = task?.isReady ?? false;
    ui.btn_done.node.active = isReady;
    ui.redDot.active = isReady;
    ui.lb_task_not_done.active = needsTask && !task?.isDone;
  }

  private raise(): void {
    const { code } = this.data;
    const { unlockTask, costs = [] } = FishingModule.Ins.gearStep(this.data) ?? {};
    if (!unlockTask) {
      if (EntityDataLoader.Ins.checkEnough(costs.slice(0, 1), true)) {
        fishingRequests.gate.whenFree(() => this.buyLevel(code), code);
      }
    } else if (!FishingModule.Ins.breakthroughOf(this.data)?.isDone) {
      PopMgr.Ins.addMidMsg(i18n('请先完成突破任务'));
    } else fishingRequests.upgrade(code, (failure) => failure || PopMgr.Ins.addMidMsg(i18n('突破成功')));
  }

  /** Does nothing if a breakthrough is due by now, or another piece shows. */
  private buyLevel(code: number): void {
    if (!this.node.activeInHierarchy || this.data.code !== code) return;
    const { unlockTask, costs } = FishingModule.Ins.gearStep(this.data) ?? {};
    if (unlockTask || !costs || !EntityDataLoader.Ins.checkEnough(costs.slice(0, 1))) return;
    fishingRequests.upgrade(code, (failure) => failure || PopMgr.Ins.addMidMsg(i18n('强化成功')));
  }
}
