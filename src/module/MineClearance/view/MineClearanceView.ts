import { TouchType } from '#engine/input/EventTouch';
import { type Tween, tween } from '#engine/motion/Tween';
import { copyNode } from '#engine/prefab/copyNode';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSpine } from '#extension/game/GameSpine';
import { BaseView } from '#framework/view/base/BaseView';
import { TimerComponent, TimerFormat } from '#framework/view/text/TimerComponent';
import { BattleModule, BattleModuleEventType } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { Silhouette } from '#module/battle/show/Silhouette';
import { CommonModule } from '#module/common/CommonModule';
import { openRules } from '#module/common/openRules';
import { MazeGrid, MazeStatus } from '#proxy/proto/AbyssMazeProto';
import { BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { TEAM_SIZE } from '#rules/growth/teams';
import { COLUMNS, kindOf, ROWS } from '#rules/maze/layer';
import { i18n } from '#runtime/i18n';
import { GameHeroItemComp } from '../items/GameHeroItemComp';
import { MineItemComp } from '../items/MineItemComp';
import { TipsUseComp } from '../items/TipsUseComp';
import { MineClearanceModule, MineClearanceModuleEventType } from '../MineClearanceModule';
import { mazeTimeLeft, timeToNextMaze } from '../mazeTime';

/** Position of the first cell, and distances from one cell to the next. */
const GRID = { x: -260, y: 353, right: 133, down: 114 };
const WARNING_EFFECT = 'ui_shenyuanmigong_jg';
const BATTLE_TYPE = BattleType.EBattleTypeAbyssMaze;
const slots = Array.from({ length: TEAM_SIZE }, (_, i) => i + 1);

/** Screen of a layer of the maze: its cells, the heroes, and the numbers of things that are left to find. */
export class MineClearanceView extends BaseView {
  override skinName = 'MineClearance/prefabs/MineClearanceView';
  override isOpaque = true;
  private readonly ui = this.parts({
    mineItem: MineItemComp,
    NodeParent_use: Node,
    btn_close: GameButton,
    btn_help: GameButton,
    gameHeroItem1: GameHeroItemComp,
    gameHeroItem2: GameHeroItemComp,
    gameHeroItem3: GameHeroItemComp,
    gameHeroItem4: GameHeroItemComp,
    gameHeroItem5: GameHeroItemComp,
    box_node: TipsUseComp,
    maze_node: TipsUseComp,
    boss_node: TipsUseComp,
    time_lb: TimerComponent,
    time_lbPill: Node,
    warning: Node,
    warnSP: GameSpine,
    curLayer_1: Label,
    nextPeriod: Node,
    orderHint: Node,
    time_use_1: TimerComponent,
  });
  private readonly cells = new Map<number, MineItemComp>();
  private layer = 0;
  private fadeIn: Tween<Node> | undefined;
  private silhouette!: Silhouette;

  private get heroes(): GameHeroItemComp[] {
    const { gameHeroItem1, gameHeroItem2, gameHeroItem3, gameHeroItem4, gameHeroItem5 } = this.ui;
    return [gameHeroItem1, gameHeroItem2, gameHeroItem3, gameHeroItem4, gameHeroItem5];
  }

  override init(): void {
    const { mineItem, NodeParent_use, warnSP } = this.ui;
    this.silhouette = new Silhouette(warnSP);
    for (let index = 1; index <= ROWS * COLUMNS; index++) {
      const node = copyNode(mineItem.node);
      const [row, column] = [Math.floor((index - 1) / COLUMNS), (index - 1) % COLUMNS];
      node.name = `mineItem${index}`;
      node.setPosition(GRID.x + GRID.right * column, GRID.y - GRID.down * row);
      const cell = node.getComponent(MineItemComp) as MineItemComp;
      cell.index = index;
      this.cells.set(index, cell);
      node.active = true;
      NodeParent_use.addChild(node);
    }
  }

  override initRunData(): void {
    this.endWarning();
    this.updateHeroes(true);
    this.updateGrid();
    this.updateClock();
    MineClearanceModule.Ins.noteVisit();
  }

  override addEvents(): void {
    const { btn_close, btn_help, warning } = this.ui;
    const store = MineClearanceModule.Ins;
    const { KnockFloor, getReward, updateMapNum, updateHeroList, bossFind, NextLevel } =
      MineClearanceModuleEventType;
    BattleMgr.Ins.onViewShow(BATTLE_TYPE);
    this.onTap(btn_close, this.leave);
    this.onTap(btn_help, () => openRules(Feature.AbyssMaze));
    this.hear(warning, TouchType.TOUCH_END, this.endWarning);
    this.hear(store, KnockFloor, ([index]) => this.onKnock(index));
    this.hear(store, getReward, ([, index]) => {
      this.updateCell(index);
      this.updateCounts();
    });
    this.hear(store, updateMapNum, () => {
      for (const cell of this.cells.values()) cell.showNum();
      // The player may have left a fight before the server's reply.
      if (this.visible) this.showOutcome();
    });
    this.hear(store, updateHeroList, () => this.updateHeroes());
    this.hear(store, bossFind, this.warn);
    this.hear(store, NextLevel, this.onNewGrid);
    this.hear(BattleModule.Ins, BattleModuleEventType.BattleViewClose, ({ battleType }) => {
      if (battleType === BATTLE_TYPE) this.onBattleClosed();
    });
  }

  override onClose(): void {
    BattleMgr.Ins.onViewHide(BATTLE_TYPE);
    this.ui.time_lb.stopTimer();
    this.ui.time_use_1.stopTimer();
    this.fadeIn?.stop();
    this.ui.NodeParent_use.opacity = 255;
    this.endWarning();
  }

  private leave(): void {
    CommonModule.Ins.switchMainState(Feature.Campaign, true);
    this.close();
  }

  // --- the grid ---

  private updateGrid(): void {
    const { curLayer = 0 } = MineClearanceModule.Ins.getModuleData() ?? {};
    const { curLayer_1, orderHint, nextPeriod } = this.ui;
    this.layer = curLayer;
    curLayer_1.string = i18n('第${0}层', curLayer);
    // Only the first layer has the hint.
    orderHint.active = curLayer <= 1;
    nextPeriod.active = false;
    for (const index of this.cells.keys()) this.updateCell(index);
    this.updateCounts();
  }

  private updateCell(index: number): void {
    const cell = this.cells.get(index);
    if (cell) cell.data = MineClearanceModule.Ins.getMapInfo().get(index);
  }

  /** Whether the run has ended with its period. */
  private get isOver(): boolean {
    const { status = MazeStatus.Zero } = MineClearanceModule.Ins.getModuleData() ?? {};
    return status === MazeStatus.Zero;
  }

  /** Closes the screen as the period has ended. After a fight, the player sees its result first: `onBattleClosed` does it. */
  private leaveAtEnd(): void {
    if (!BattleMgr.Ins.isWatched) this.leave();
  }

  /** Shows the next layer, or data that were sent again. */
  private onNewGrid(): void {
    if (this.isOver) {
      this.leaveAtEnd();
      return;
    }
    const before = this.layer;
    this.updateGrid();
    this.updateClock();
    if (before === this.layer) return;
    const { NodeParent_use: grid } = this.ui;
    grid.opacity = 0;
    this.fadeIn = tween(grid).to(0.25, { opacity: 255 }).start();
  }

  private updateCounts(): void {
    const { box_node, maze_node, boss_node } = this.ui;
    const store = MineClearanceModule.Ins;
    const counts = store.getMapProp();
    for (const [type, [done, total]] of counts) {
      const left = `${total - done}/${total}`;
      if (type === MazeGrid.TreasureChest) box_node.data = { type, numDesc: left };
      else if (type === MazeGrid.Mine) maze_node.data = { type, numDesc: left };
      else if (type === MazeGrid.Boss) {
        boss_node.data = { type, numDesc: done >= total ? i18n('已击杀') : `${done}/${total}` };
      }
    }
    const [taken = 0, chests = 0] = counts.get(MazeGrid.TreasureChest) ?? [];
    if (store.getModuleData()?.status === MazeStatus.End && taken === chests) this.showNextPeriod();
  }

  private onKnock(index: number): void {
    const store = MineClearanceModule.Ins;
    const { eventId = 0 } = store.getMapInfo().get(index) ?? {};
    if (kindOf(eventId) === MazeGrid.Mine) {
      const struck = this.heroes[store.mazeBloodPos - 1];
      const cell = this.cells.get(index);
      if (struck && cell) {
        cell.brokenFunc(index, store.getMapInfo().get(index), cell.node.toLocal(struck.node.toWorld()));
        struck.damage();
      }
    } else this.reveal(index);
    this.updateCounts();
  }

  /** Turns over the cells that are newly open, the ones next to `origin` first. */
  private reveal(origin: number): void {
    for (const [index, cell] of this.cells) {
      const record = MineClearanceModule.Ins.getMapInfo().get(index);
      if (record?.isTurn && !cell.data?.isTurn) cell.brokenFunc(origin, record);
    }
  }

  /** Shows the door that a victory over the boss has opened, and the cells around it. */
  private showOutcome(): void {
    const store = MineClearanceModule.Ins;
    const isDoor = (index: number) =>
      kindOf(store.getMapInfo().get(index)?.eventId ?? 0) === MazeGrid.NextLevel;
    const door = [...this.cells.keys()].find(isDoor);
    if (door) {
      this.updateCell(door);
      if (store.isUnderWay) this.cells.get(door)?.openDoor();
      this.reveal(door);
    }
    this.updateCounts();
  }

  private onBattleClosed(): void {
    this.showOutcome();
    for (const slot of this.heroes) if (slot.data.hero?.isAlive) slot.playSpine(2);
    // The period may have ended during the fight. This screen closes after that of the fight.
    if (this.isOver || mazeTimeLeft() === undefined) this.timers.after(0, this.leave);
  }

  // --- the heroes ---

  private updateHeroes(isNew = false): void {
    const heroes = MineClearanceModule.Ins.getBattleHeroList();
    for (const slot of slots) {
      const item = this.heroes[slot - 1];
      const before = item.data.hero;
      const hero = heroes.get(slot);
      item.data = { hero };
      if (isNew || !hero || before?.hero?.uuid !== hero.hero?.uuid) continue;
      if (before?.isAlive && !hero.isAlive) item.playSpine(1);
      if (before && !before.isAlive && hero.isAlive) item.playSpine(2);
    }
  }

  // --- the boss ---

  private warn(): void {
    const { warning, warnSP } = this.ui;
    warning.active = true;
    warnSP.play(WARNING_EFFECT, false, true);
    this.silhouette.show(MineClearanceModule.Ins.bossHero);
    warnSP.setCompleteListener(() => this.endWarning());
  }

  private endWarning(): void {
    this.ui.warnSP.setCompleteListener(undefined);
    this.ui.warning.active = false;
  }

  // --- the countdown ---

  /** Starts the countdown to the period's end, at which the screen closes. */
  private updateClock(): void {
    const left = mazeTimeLeft();
    this.ui.time_lbPill.active = left !== undefined;
    if (left === undefined) return;
    this.ui.time_lb.startTimer(left, this.leaveAtEnd, this, TimerFormat.Hours);
  }

  private showNextPeriod(): void {
    const { nextPeriod, orderHint, time_use_1 } = this.ui;
    if (nextPeriod.active) return;
    nextPeriod.active = true;
    orderHint.active = false;
    time_use_1.startTimer(timeToNextMaze(), undefined, undefined, TimerFormat.Hours);
  }
}
