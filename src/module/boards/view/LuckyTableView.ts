import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import type { Triple } from '#config/column/columns';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { TouchType } from '#engine/input/EventTouch';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { Toggle, ToggleEvent } from '#engine/ui/Toggle';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityActionType } from '#framework/service/entity/EntityTypes';
import { ListView } from '#framework/view/list/ListView';
import { NodeUtils } from '#framework/view/NodeUtils';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { Meanwhile } from '#module/activity/ActivityModuleEventType';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { BoardView } from '#module/activity/base/BoardView';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { isTicked, type RewardRepeat } from '#module/common/view/RewardRepeatBar';
import { CommonRewardView } from '#module/common/views';
import { list, record, whole } from '#rules/activities/reading';
import { turntable } from '#rules/activities/turntable';
import { times } from '#rules/growth/costs';
import { i18n } from '#runtime/i18n';
import { LuckyTableItemComp } from '../items/LuckyTableItemComp';
import { TrackArrow } from '../items/TrackArrow';
import { carAt, LAP, stopOf, wayBetween } from '../raceTrack';

/** Reads the numbers of the won cells from a reply. */
const readDraw = record({ bingo: list(whole) });

/** Key under which the skip switch is saved, here and on the reward screen. */
const SKIP_KEY = 'ActView15_ToggleText';
/** Cell beside which the car waits when the page opens. */
const START_CELL = 11;
const CELLS = 12;
/** For one run and for ten: full laps before the way to the prize, and speed in units per second. */
const runs = { 1: { laps: 1, speed: 2000 }, 10: { laps: 2, speed: 3000 } };
/** Seconds between the car's stop and the reward screen. */
const REST_TIME = 0.045;

/** A car runs around a track with prizes beside it, and wins where it stops. */
export class LuckyTableView extends BoardView {
  override skinName = 'activity/prefabs/views/luckyTableView';
  private readonly ui = this.parts({
    reward_parent: ListView,
    arrowParent: ListView,
    car: Node,
    btnRun1: ColorCostBtnComponent,
    btnRun10: ColorCostBtnComponent,
    costIcon: GameSprite,
    costHasNum: Label,
    costClickNode: Node,
    lb_time: Label,
    toggle_skip: Toggle,
  });
  /** Cell beside which the car is, and whose arrow is lit. */
  private cell = START_CELL;
  /** Cells won in the last run, and their prizes. */
  private hits: readonly number[] = [];
  private prizes: readonly Triple[] = [];
  private run: Tween<{ way: number }> | undefined;
  /** Skips the rest of the current run. */
  private skipRun: (() => void) | undefined;

  override initRunData(params: ActivityOpenData): void {
    super.initRunData(params);
    // The page may have closed in the middle of the last run.
    this.restoreAllChoose();
    this.park();
    this.ui.toggle_skip.isChecked = isTicked(SKIP_KEY);
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const table = this.table;
    if (!table || this.isPlaying) return;
    const { ui, price } = this;
    const { cells } = table;
    if (!ui.reward_parent.dataProvider.length) {
      ui.arrowParent.setData(cells.map(({ cell }) => cell));
      this.park();
    }
    ui.reward_parent.setData(cells.map(({ cell: index, gifts: [info] }) => ({ info, index })));
    const loader = price && EntityDataLoader.Ins.getDataLoader(price);
    ui.costIcon.source = loader?.icon ?? '';
    ui.costHasNum.string = String(loader?.hasNum ?? 0);
    ui.btnRun1.cost = this.costOf(1);
    ui.btnRun10.cost = this.costOf(10);
    this.act.countDown((left) => {
      ui.lb_time.string = TimerManager.getFormatBySecond3(left);
    });
  }

  override addEvents(): void {
    super.addEvents();
    const { ui } = this;
    this.onTap(ui.btnRun1, () => this.draw(1));
    this.onTap(ui.btnRun10, () => this.draw(10));
    this.hear(ui.costClickNode, TouchType.TOUCH_END, this.showCost);
    this.hear(ui.toggle_skip.node, ToggleEvent.Toggled, () => {
      UserCacheMgr.Ins.saveData(SKIP_KEY, [ui.toggle_skip.isChecked]);
      if (ui.toggle_skip.isChecked) this.skipRun?.();
    });
    this.hear(CommonModule.Ins, CommonModuleEventType.CloseCommonRewardView, this.restoreAllChoose);
  }

  protected override get meanwhile(): Meanwhile {
    return { free: this.ui.toggle_skip.node };
  }

  protected override onTurnEnd(): void {
    this.run?.stop();
    this.run = undefined;
    this.skipRun = undefined;
  }

  /** The reward screen also offers the next run. */
  protected override reveal(): void {
    const entityList = EntityDataLoader.Ins.getRewardList(this.prizes);
    UIMgr.Ins.open(CommonRewardView, UILayerType.View, { entityList, mulConfig: this.repeatBar });
  }

  /** Read anew each time, because each edition of the activity has its own prizes. */
  private get table() {
    const { info } = this;
    return info && turntable.config(info.content || info.config);
  }

  private get price(): Triple | undefined {
    return this.table?.price[0];
  }

  private costOf(turns: 1 | 10): Triple | undefined {
    return this.price && times([this.price], turns)[0];
  }

  private get repeatBar(): RewardRepeat {
    return {
      toggleTag: SKIP_KEY,
      getCost1: () => this.costOf(1),
      getCost2: () => this.costOf(10),
      getTip1: () => i18n('再来一次'),
      getTip2: () => i18n('再来十次'),
      confirmHandle: (times) => {
        UIMgr.Ins.close(CommonRewardView);
        // The reward screen stays when the activity's page closes at its end.
        if (this.act.timeLeft > 0) this.draw(times);
        else PopMgr.Ins.show(i18n('活动已结束'));
      },
      toggleChangedCallBakc: (on) => {
        this.ui.toggle_skip.isChecked = on;
      },
    };
  }

  private draw(turns: 1 | 10): void {
    const cost = this.costOf(turns);
    if (!cost?.[2] || !EntityDataLoader.Ins.checkEnough([cost])) {
      PopMgr.Ins.show(i18n('道具不足'));
      return;
    }
    this.takeTurn({ times: turns }, (info, end) => {
      this.restoreAllChoose();
      this.hits = readDraw(info).bingo;
      // Read before the run, as the activity may end meanwhile.
      const cells = this.table?.cells ?? [];
      this.prizes = this.hits.flatMap(
        (hit) => cells.find(({ cell }) => cell === hit)?.gifts.slice(0, 1) ?? [],
      );
      if (this.ui.toggle_skip.isChecked || !this.hits.length) end();
      else this.drive(turns, end);
    });
  }

  /** Plays a run. The won cells light up one after the other, the last one when the car stops beside it. */
  private drive(times: 1 | 10, end: () => void): void {
    const { hits } = this;
    const { laps, speed } = runs[times];
    const last = hits.at(-1) ?? START_CELL;
    const from = stopOf(this.cell);
    const way = laps * LAP + wayBetween(this.cell, last);
    const steps = laps * CELLS + ((last - this.cell + CELLS) % CELLS);
    const first = this.cell;
    let lit = 0;
    const state = { way: 0 };
    const step = () => {
      const part = state.way / way;
      this.placeCar(from + state.way);
      this.reachCell(((first + Math.floor(part * steps + 1e-6) - 1) % CELLS) + 1);
      for (; lit < Math.floor(part * hits.length + 1e-6); lit++) this.cellAt(hits[lit])?.chooseFunc();
    };
    this.skipRun = () => {
      state.way = way;
      step();
      end();
    };
    this.run = tween(state)
      .to(way / speed, { way }, { onStep: step })
      .call(step)
      .delay(REST_TIME)
      .call(end)
      .start();
  }

  private park(): void {
    this.placeCar(stopOf(START_CELL));
    this.reachCell(START_CELL);
  }

  private placeCar(way: number): void {
    Object.assign(this.ui.car, carAt(way));
  }

  /** Makes a cell the car's current one, and lights its arrow. */
  private reachCell(cell: number): void {
    this.cell = cell;
    for (const arrow of this.ui.arrowParent.node.getComponentsInChildren(TrackArrow)) {
      arrow.isLit = arrow.data === cell;
    }
  }

  private cellAt(cell: number): LuckyTableItemComp | undefined {
    return this.ui.reward_parent.getItemByIndex(cell - 1)?.getComponent(LuckyTableItemComp);
  }

  private restoreAllChoose(): void {
    for (const hit of this.hits) this.cellAt(hit)?.hideCurChoose();
  }

  private showCost(): void {
    const { price } = this;
    const loader = price && EntityDataLoader.Ins.getDataLoader(price);
    loader?.showDetails(EntityActionType.Detial, NodeUtils.placeOf(this.ui.costClickNode));
  }
}
