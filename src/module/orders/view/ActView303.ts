import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import { BTN_COLOR, REWARD_STATUS } from '#core/constant/gameCodes';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { ListEvent } from '#framework/view/list/Cell';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { ownDot } from '#module/activity/ActivityDots';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import { type ActivityRow, byStatus } from '#module/activity/base/ActivityDataComponent';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { TaskView } from '#module/task/views';
import { ActivityType } from '#proxy/proto/ActivityProto';
import {
  type HonorData,
  honorOrder,
  honorOrderTasks,
  honorSteps,
  honorTasks,
} from '#rules/activities/honorOrder';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { isReady, type OrderRow, orderRows } from '../orderRows';
import { ActView303Reward } from '../views';
import { TargetScroll } from './TargetScroll';

const { HonorOrder, HonorOrderTask } = ActivityType;
const { AVAILABLE, GO_RECHARGE, RECEIVED, UNAVAILABLE } = REWARD_STATUS;
const levels = honorOrder(HonorOrder);

/** Which gifts a claim asks for. */
enum Claim {
  Free = 1,
  Paid = 2,
  All = 3,
}

export interface HonorOpenData extends ActivityOpenData {
  /** `HonorOrderTask`: opens the page of challenges. */
  tab?: number;
}

/** Fame Pass: the gifts of its levels, and on a page of their own the challenges of the season. */
export class ActView303 extends ActivityBaseView<HonorOpenData> {
  override skinName = 'activity/prefabs/views/ActView303';
  override isOpaque = true;
  private readonly ui = this.parts({
    gp_rewards: Node,
    list_rewards: ScrollerListComponent,
    btn_activate: CommonButtonComponent,
    btn_oneKey: CommonButtonComponent,
    gp_tasks: Node,
    list_tasks: ScrollerListComponent,
    gp_superBox: GameButton,
    pb_exp: ProgressBar,
    lb_level: Label,
    lb_exp: Label,
    lb_maxExp: Label,
    lb_getExp: GameButton,
    lb_time: Label,
    list_bottom: TabBarComponent,
    heroDynamicModel: HeroDynamicModel,
  });
  private curActCode: number = HonorOrder;
  private hasOneToGet = false;
  private target!: TargetScroll;

  override init(): void {
    this.target = new TargetScroll(this.ui.list_rewards);
  }

  override initRunData({ activityCode = HonorOrder, tab = activityCode }: HonorOpenData = {}): void {
    this.curActCode = tab;
    const tabs: readonly (readonly [text: string, code: number, icon: string])[] = [
      ['奖励', HonorOrder, 'jiangli'],
      ['挑战', HonorOrderTask, 'tiaozhan'],
    ];
    this.ui.list_bottom.setData(
      tabs.map(
        ([text, index, name]): TabItemData => ({
          text,
          index,
          icon: `activity/ui/303/xsml_icon_${name}.png`,
          isSelected: index === tab,
          notice: ownDot(index),
        }),
      ),
    );
    this.ui.list_bottom.currentIndex = tab;
    this.ui.list_tasks.scrollToIndex(0);
    this.target.begin();
  }

  override updateView(): void {
    // The challenges are an activity of their own, but the screen belongs to the pass.
    super.updateView({ activityCode: HonorOrder });
    this.updateTopModel();
    this.updateWhenIndexChange();
  }

  override addEvents(): void {
    super.addEvents();
    const { ui } = this;
    ui.list_bottom.onItemSelectCallback = (code) => {
      if (code === this.curActCode) return;
      this.curActCode = code;
      this.updateWhenIndexChange();
    };
    this.onTap(ui.btn_activate, this.onBtnActivateTap);
    this.onTap(ui.gp_superBox, this.onBtnActivateTap);
    this.onTap(ui.btn_oneKey, this.oneKeyGet);
    this.onTap(ui.lb_getExp, this.onGetExpTap);
    // Rows without a button react to a tap, too: they say what is missing, or open the offer of the premium side.
    this.hear(ui.list_rewards, ListEvent.ItemTapped, (_, row) => {
      if (!isReady(row as OrderRow)) this.onRewardBtnTap(row as OrderRow);
    });
  }

  override serves(code: number | undefined): boolean {
    return code === HonorOrder || code === HonorOrderTask;
  }

  private get part(): HonorData | undefined {
    return this.act.read(levels)?.data;
  }

  private updateTopModel(): void {
    const { ui, part } = this;
    if (!part) return;
    const rows = honorSteps(HonorOrder, part).map(({ row }) => row);
    const expAt = (level: number) => rows.find((row) => row.level === level)?.exp;
    const base = expAt(part.level) ?? 0;
    const span = (expAt(part.level + 1) ?? base) - base;
    ui.lb_level.string = String(part.level);
    ui.lb_exp.string = span > 0 ? String(part.exp - base) : '';
    ui.lb_maxExp.string = span > 0 ? `/${span}` : i18n('已满级');
    ui.pb_exp.progress = span > 0 ? (part.exp - base) / span : 1;
    // The hero of the next level with a rare gift.
    const next = rows.find(({ isRareRewards, level }) => isRareRewards && level > part.level);
    if (next) ui.heroDynamicModel.code = next.heroCode;
    ui.btn_activate.color = part.wasBought ? BTN_COLOR.GRAY : BTN_COLOR.YELLOW;
    ui.btn_activate.string = i18n(part.wasBought ? '已激活' : '激 活');
    this.decorateTimer(ui.lb_time);
  }

  private updateWhenIndexChange(): void {
    const isOrder = this.curActCode === HonorOrder;
    this.ui.gp_rewards.active = isOrder;
    this.ui.gp_tasks.active = !isOrder;
    if (isOrder) this.updateRewards();
    else this.updateTasks();
  }

  private updateRewards(): void {
    const { ui, part } = this;
    if (!part) return;
    const steps = honorSteps(HonorOrder, part);
    const side = { isPurchase: part.wasBought, orderCode: 1 };
    const levelOf = new Map(steps.map(({ row }) => [row.code, row.level]));
    const rows = orderRows(HonorOrder, steps, side, (row) => this.onRewardBtnTap(row)).map((row) => ({
      ...row,
      label: levelOf.get(row.id),
    }));
    this.hasOneToGet = rows.some(isReady);
    this.target.show(rows);
    UIUtils.setGrey(ui.btn_oneKey.node, !this.hasOneToGet);
  }

  private updateTasks(): void {
    const part = ActivityModule.Ins.read(HonorOrderTask, honorOrderTasks);
    if (!part) return;
    const rows = honorTasks(part.config, part.data).map(
      ({ row, progress, isReady, isTaken }): ActivityRow => ({
        activityCode: HonorOrderTask,
        id: row.code,
        alterOptiId: row.code,
        title: row.desc,
        rewards: readJson(row.rewards),
        key: progress,
        max: readJson(row.target)[0] ?? 0,
        status: isTaken ? RECEIVED : isReady ? AVAILABLE : UNAVAILABLE,
        btnFunc: (task) => this.onTaskBtnTap(task),
      }),
    );
    this.ui.list_tasks.setData(rows.sort(byStatus), { keepPlace: true });
  }

  private onRewardBtnTap({ id: level, status, ext }: OrderRow): void {
    const { Free, Paid } = Claim;
    if (status === AVAILABLE) this.claim(Paid, level);
    else if (ext.status === AVAILABLE) this.claim(Free, level);
    else if (ext.status === UNAVAILABLE) PopMgr.Ins.show(i18n('荣耀令等级不足'));
    else if (status === GO_RECHARGE) this.openOffer();
    else PopMgr.Ins.show(i18n('已领取'));
  }

  /** `level` 0 claims all. Another claim that is under way, for the same level or for all, may bring the same gifts. */
  private claim(operT: Claim, level: number): void {
    if (!this.act.mustWait({ level })) this.act.claim({ operT, level });
  }

  private onTaskBtnTap({ id: code, status }: ActivityRow): void {
    if (status === UNAVAILABLE) PopMgr.Ins.show(i18n('未完成'));
    else if (status === RECEIVED) PopMgr.Ins.show(i18n('已领取'));
    else ActivityModule.Ins.getCommonReward({ code: HonorOrderTask, jsonArgs: JSON.stringify({ code }) });
  }

  private onBtnActivateTap(): void {
    if (this.part?.wasBought) PopMgr.Ins.show(i18n('高级密令已激活'));
    else this.openOffer();
  }

  private openOffer(): void {
    UIMgr.Ins.open(ActView303Reward, UILayerType.View);
  }

  private oneKeyGet(): void {
    if (this.hasOneToGet) this.claim(Claim.All, 0);
    else PopMgr.Ins.show(i18n('当前无可领取的奖励'));
  }

  private onGetExpTap(): void {
    const { part } = this;
    if (!part) return;
    const next = honorSteps(HonorOrder, part).find(({ row }) => row.level === part.level + 1);
    if (next && next.row.exp > part.exp) UIMgr.Ins.open(TaskView, UILayerType.View);
    else PopMgr.Ins.show(i18n('已满级'));
  }
}
