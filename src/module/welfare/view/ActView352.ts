import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { type BountyKind, bounty, bountyStep, isBountyOver, isStepDone } from '#rules/activities/bounty';
import { i18n } from '#runtime/i18n';
import { bountyFace } from '../bountyKinds';
import type { BountyRecord } from '../items/ActView352ItemComp';
import { previewGifts } from '../previewGifts';

const READY_EFFECT = 'ui_wupinkuang';

/** Bounties: the player chooses what to be rewarded for, such as recruiting, and claims gifts for the progress. */
export class ActView352 extends ActivityBaseView {
  override skinName = 'activity/prefabs/views/352/ActView352';
  private readonly ui = this.parts({
    topTips: Label,
    lb_time: Label,
    ColorBtn: CommonButtonComponent,
    name_use1: Label,
    name_use2: Label,
    bonus_points_pro_bar: ProgressBar,
    allProgressNum: Label,
    lbTips: Label,
    gp_rewards: ListView,
    frame: Node,
    spine: GameSpine,
    bg_1: GameSprite,
    someTips: Node,
    lb_cost_num: Label,
    item_receive: Node,
  });
  /** Index of the kind of bounty that shows. Once the player has chosen one, it stays. */
  private selected = 0;
  private isReady = false;
  private isOver = false;

  override initRunData(): void {
    this.selected = 0;
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const { ui, part } = this;
    if (!this.info) return;
    this.decorateTimer(ui.lb_time);
    const chosen = part?.data.consumerRewardType ?? 0;
    if (chosen) this.selected = chosen - 1;
    ui.topTips.node.active = !chosen;
    ui.ColorBtn.node.active = !chosen;
    const rows = this.kinds.map((kind, index): BountyRecord => {
      const isSelected = index === this.selected;
      return {
        loader_1: loaderOf(kind),
        index,
        isShowLock: chosen > 0 && !isSelected,
        isShowChooseFrame: isSelected,
        clickCb: (record) => this.itemClickCb(record),
      };
    });
    ui.gp_rewards.setData(rows);
    this.updateViewByIndex();
  }

  override addEvents(): void {
    super.addEvents();
    const { ui } = this;
    this.onTap(ui.ColorBtn, this.chooseTarget);
    this.hear(ui.frame, TouchType.TOUCH_END, this.btnFun_get);
  }

  private get part() {
    return this.act.read(bounty);
  }

  /** The kinds of bounties. They are known before the player's data have arrived. */
  private get kinds(): readonly BountyKind[] {
    return this.info ? bounty.config(this.info.config).kinds : [];
  }

  private updateViewByIndex(): void {
    const { ui } = this;
    const kind = this.kinds[this.selected];
    const face = bountyFace(kind && loaderOf(kind)?.name);
    ui.name_use1.string = i18n(face.total);
    ui.lbTips.string = i18n(face.progress);
    ui.bg_1.source = face.ground;
    this.updateProgress();
  }

  private updateProgress(): void {
    const { ui, part } = this;
    const kind = this.kinds[this.selected];
    if (!kind || !this.info) return;
    const rounds = bounty.config(this.info.config).rounds[this.selected];
    const data = part?.data.consumerRewardType ? part.data : undefined;
    let step = data ? bountyStep(kind, data) : { progress: 0, goal: kind.tasks[0]?.goal ?? 0 };
    this.isOver = data !== undefined && isBountyOver(rounds, data);
    if (data && this.isOver) {
      const [last] = data.tasks;
      const task = kind.tasks.find(({ code }) => code === last?.code);
      step = { progress: last?.key ?? 0, goal: task?.goal ?? 0 };
    }
    this.isReady = data !== undefined && !this.isOver && isStepDone(step);
    const { progress, goal } = step;
    const done = i18n('完成轮次:${0}/${1}', data?.roundNum ?? 0, rounds ?? '');
    ui.lb_cost_num.string = rounds === undefined ? i18n('配置有问题') : done;
    ui.name_use2.string = String(data?.totalGrade ?? 0);
    ui.allProgressNum.string = `${progress}/${goal}`;
    ui.bonus_points_pro_bar.progress = data && goal ? Math.min(1, progress / goal) : 0;
    ui.item_receive.active = this.isOver;
    UIUtils.setNodeRenderAble(ui.someTips, !this.isReady && !this.isOver);
    ui.spine.node.active = this.isReady;
    if (this.isReady) {
      ui.spine.source = `resources/spine/newui/${READY_EFFECT}/${READY_EFFECT}`;
      ui.spine.play(READY_EFFECT, true);
      NoticeMgr.Ins.addNoticeImg(ui.frame);
    } else NoticeMgr.Ins.removeNoticeImg(ui.frame);
  }

  private itemClickCb({ index }: BountyRecord): void {
    if (index === this.selected || this.part?.data.consumerRewardType) return;
    const { gp_rewards } = this.ui;
    const records = gp_rewards.dataProvider as ArrayLike<BountyRecord>;
    for (const place of [this.selected, index]) {
      gp_rewards.updateItem(place, { ...records[place], isShowChooseFrame: place === index });
    }
    this.selected = index;
    this.updateViewByIndex();
  }

  private chooseTarget(): void {
    this.act.operate({ id: this.selected + 1 });
  }

  private btnFun_get(): void {
    if (this.isReady) this.act.claim({ code: 0 });
    else if (this.isOver) PopMgr.Ins.show(i18n('悬赏进度已达最大值，奖励已经全部领取'));
    else {
      const kind = this.kinds[this.selected];
      const { part } = this;
      if (!kind) return;
      // Previews the next gift, or the first one if the player hasn't chosen a bounty.
      const next = part?.data.consumerRewardType ? bountyStep(kind, part.data).code : undefined;
      const task = kind.tasks.find(({ code }) => code === next) ?? kind.tasks[0];
      previewGifts(task?.gifts ?? []);
    }
  }
}

function loaderOf({ things: [thing] }: BountyKind) {
  return thing && EntityDataLoader.Ins.getDataLoaderByTypeCode(...thing);
}
