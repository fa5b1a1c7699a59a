import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { flash, pop } from '#component/effect/motions';
import { Ladder } from '#component/ui/row/Ladder';
import { RowState } from '#component/ui/row/RowState';
import { GameMgr } from '#core/manager/GameMgr';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityGetWayType } from '#framework/service/entity/EntityTypes';
import { RewardList } from '#framework/service/entity/RewardList';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityModuleEventType, type ActivityReply } from '#module/activity/ActivityModuleEventType';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { BoardView } from '#module/activity/base/BoardView';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CommonRewardPreviewView, CommonRewardView } from '#module/common/views';
import { cellOfBed, cellsOfLine, chestsOf, lightGrid, sideOf } from '#rules/activities/lightGrid';
import { list, record, whole } from '#rules/activities/reading';
import { GARDEN_STEP, type GardenCell, gardenCells, runnerOf, Walk } from '../gardenCells';
import type { ActView356Item } from '../items/ActView356Item';
import { LineWalks, type Spot } from '../LineWalks';
import { splitRewards } from '../splitRewards';

/** Reads from a reply which lines are newly complete (`arr2`), and which beds were planted (`arr3`). */
const readPlanting = record({ arr2: list(whole), arr3: list(whole) });

/** Seconds from one diagonal of beds to the next, for a bed to bloom, and until the clouds cover the garden. */
const [DIAGONAL_DELAY, BLOOM_TIME, COVER_TIME] = [0.15, 0.3, 0.5];
const CLOUD_EFFECT = 'ui_migong_yunceng';

/** Garden: a square of beds. When a whole line blooms, the animal at its beginning fetches the prize at its end. */
export class ActView356 extends BoardView {
  override skinName = 'activity/prefabs/views/ActView356';
  private readonly ui = this.parts({
    gardenChests: Ladder,
    ladderDisc: Node,
    itemList: ListView,
    timeTxt: Label,
    drawButtons: Node,
    onceBtn: ColorCostBtnComponent,
    tenBtn: ColorCostBtnComponent,
    resetBtn: CommonButtonComponent,
    resetEffect: GameSpine,
    flyEndEffect: Node,
    itemEffectParent: Node,
    runnerEffectParent: Node,
    flyEffectParent: Node,
  });
  private readonly walks = new LineWalks();
  /** Newly complete lines, until their animations are over. */
  private readonly lines = new Map<number, Walk>();
  /** Prizes of these lines that haven't been shown yet. The stores have them already. */
  private prizes: RewardList | undefined;
  /** Called once the player has closed the reward screen. */
  private afterReward: (() => void) | undefined;
  private isBlocking = false;

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    this.decorateTimer(this.ui.timeTxt);
    const part = this.part;
    if (!part) return;
    const { config, data } = part;
    const { beds, prizes, price, tenPrice } = config;
    const done = new Set(data.edgeGrids);
    const walkOf = (line: number) => this.lines.get(line) ?? (done.has(line) ? Walk.Arrived : Walk.Waits);
    const cells = gardenCells(beds, data.lightGrids, prizes, walkOf);
    this.ui.itemList.setData(cells);
    this.showChests();
    this.ui.drawButtons.active = data.lightGrids.length < beds ** 2;
    // Only once the animals have fetched all prizes.
    this.ui.resetBtn.node.active = cells.every(({ received }) => received);
    this.ui.onceBtn.costs = price;
    this.ui.tenBtn.costs = tenPrice;
  }

  override addEvents(): void {
    super.addEvents();
    const { ui } = this;
    this.onTap(ui.onceBtn, () => this.cultivate(1));
    this.onTap(ui.tenBtn, () => this.cultivate(10));
    this.onTap(ui.resetBtn, this.reset);
    this.hear(UIMgr.Ins, UIEventType.Close, this.onViewClosed);
  }

  override removeEvents(): void {
    super.removeEvents();
    const { prizes } = this;
    this.finishLines();
    // If the page closes during the animations, the prizes are shown at once, unless the player leaves the game.
    if (GameMgr.Ins.inGame && prizes?.length) this.present(prizes);
  }

  protected override onTurnEnd(): void {
    this.timers.end();
    this.ui.resetEffect.setCompleteListener(undefined);
    this.ui.resetEffect.node.active = false;
  }

  /** Shows the gains of the beds at once. Prizes for complete lines follow when the animals have fetched them. */
  protected override reveal(reply: ActivityReply): void {
    const lines = [...this.lines.keys()];
    const prizes = lines.flatMap((line) => this.part?.config.prizes[line - 1] ?? []);
    const gains = EntityDataParser.Ins.getRewardFromSClientReward(reply.clientReward)?.rewardList.entites;
    const prizeList = EntityDataLoader.Ins.getRewardList(prizes);
    const { plain, prized } = splitRewards(gains ?? [], prizeList.entites);
    this.prizes = prized;
    // Toasts, because the small gains of the beds shouldn't interrupt the player.
    for (const thing of plain.entites) PopMgr.Ins.addRewardMsg(thing);
    if (lines.length) this.walk();
  }

  private get part() {
    return this.act.read(lightGrid);
  }

  // --- chests ---

  private showChests(): void {
    const { config, data } = this.part ?? {};
    if (!config || !data) return;
    const { chests } = config;
    const { top, claimed, progress } = chestsOf(chests, data);
    this.ui.gardenChests.data = {
      value: progress,
      caption: `${progress}/${top}`,
      steps: chests.map(({ flowers: at }) => ({ at, state: stateOf(at, progress, claimed) })),
      onTap: (i) => {
        const { flowers, gifts } = chests[i];
        if (stateOf(flowers, progress, claimed) === RowState.Ready) {
          this.act.claim();
          return;
        }
        const entityList = EntityDataLoader.Ins.getRewardList(gifts);
        UIMgr.Ins.open(CommonRewardPreviewView, UILayerType.View, { entityList });
      },
    };
  }

  // --- planting ---

  private cultivate(times: 1 | 10): void {
    const { config } = this.part ?? {};
    const price = times === 1 ? config?.price : config?.tenPrice;
    if (!config || !price || !EntityDataLoader.Ins.checkEnough(price, true, EntityGetWayType.Panel)) return;
    this.finishLines();
    this.takeTurn({ id: 1, times }, (info, end) => {
      const { arr2: lines, arr3: hits } = readPlanting(info);
      for (const line of lines) this.lines.set(line, Walk.Waits);
      const { beds } = config;
      const cells = [...new Set(hits.map((bed) => cellOfBed(bed, beds)))];
      const side = sideOf(beds);
      const delay = (cell: number) =>
        times === 1 ? 0 : DIAGONAL_DELAY * (Math.floor(cell / side) + (cell % side) - 1);
      for (const cell of cells) this.timers.after(delay(cell), () => this.bloom(cell));
      this.timers.after(Math.max(0, ...cells.map(delay)) + BLOOM_TIME, end);
    });
  }

  private bloom(cell: number): void {
    const { itemList, itemEffectParent } = this.ui;
    const records = itemList.dataProvider as GardenCell[];
    itemList.updateItem(cell, { ...records[cell], received: true });
    this.itemAt(cell)?.pop();
    const light = itemEffectParent.children.find((node) => !node.active);
    const { x, y } = this.placeOf(cell);
    light?.setPosition(x, y);
    if (light) flash(light, 0.4).start();
  }

  private reset(): void {
    this.takeTurn({ id: 2 }, (_, end) => {
      const { resetEffect } = this.ui;
      resetEffect.node.active = true;
      resetEffect.source = `activity/ui/348/spine/${CLOUD_EFFECT}`;
      resetEffect.play(CLOUD_EFFECT, false, true);
      this.timers.after(COVER_TIME, end);
    });
  }

  // --- complete lines ---

  private walk(): void {
    this.blockTouches(true);
    const { runnerEffectParent: figures } = this.ui;
    const lines = [...this.lines.keys()];
    let walking = lines.length;
    for (const [i, line] of lines.entries()) {
      const way = cellsOfLine(line, this.beds).map((cell) => this.placeOf(cell));
      const figure = figures.children[i % figures.children.length];
      const face = figure.getComponent(GameSprite);
      if (face) face.source = runnerOf(line);
      this.setWalk(line, Walk.OnTheWay);
      this.walks.walk(figure, way, () => {
        this.setWalk(line, Walk.Arrived);
        if (--walking) return;
        const { prizes = new RewardList() } = this;
        this.prizes = undefined;
        this.blockTouches(false);
        this.present(prizes, () => this.fly(lines));
      });
    }
  }

  /** Flies a star from each prize to the counter of flowers. */
  private fly(lines: readonly number[]): void {
    this.blockTouches(true);
    const { flyEffectParent: stars, ladderDisc, flyEndEffect } = this.ui;
    const goal = stars.toLocal(ladderDisc.toWorld());
    let flying = lines.length;
    for (const [i, line] of lines.entries()) {
      const from = this.placeOf(cellsOfLine(line, this.beds).at(-1) ?? 0);
      this.walks.fly(stars.children[i % stars.children.length], from, goal, () => {
        if (--flying) return;
        flyEndEffect.setPosition(goal.x, goal.y);
        flash(flyEndEffect, 0.5).start();
        pop(ladderDisc).start();
        this.finishLines();
        this.updateView();
      });
    }
  }

  /** Ends the animations of all lines at once. */
  private finishLines(): void {
    this.walks.stop();
    this.lines.clear();
    this.prizes = undefined;
    this.afterReward = undefined;
    this.blockTouches(false);
  }

  private blockTouches(isOn: boolean): void {
    if (isOn === this.isBlocking) return;
    this.isBlocking = isOn;
    ActivityModule.Ins.dispatchEvent(ActivityModuleEventType.BLOCkVIEW, isOn);
  }

  private setWalk(line: number, walk: Walk): void {
    this.lines.set(line, walk);
    const way = cellsOfLine(line, this.beds);
    const records = this.ui.itemList.dataProvider as GardenCell[];
    const cell = walk === Walk.OnTheWay ? way[0] : (way.at(-1) ?? 0);
    this.ui.itemList.updateItem(cell, { ...records[cell], received: true });
  }

  // --- rewards ---

  /** Opens the reward screen, unless there are no rewards. `then` is called after it has closed. */
  private present(entityList: RewardList, then?: () => void): void {
    if (!entityList.length) {
      then?.();
      return;
    }
    this.afterReward = then;
    UIMgr.Ins.open(CommonRewardView, UILayerType.View, { entityList });
  }

  private onViewClosed(name: string): void {
    const { afterReward } = this;
    if (name !== CommonRewardView.name || !afterReward) return;
    this.afterReward = undefined;
    afterReward();
  }

  // --- places ---

  private get beds(): number {
    return this.part?.config.beds || 4;
  }

  /** Position of a cell's centre, relative to the board's. */
  private placeOf(cell: number): Spot {
    const side = sideOf(this.beds);
    const middle = (side - 1) / 2;
    return {
      x: ((cell % side) - middle) * GARDEN_STEP,
      y: (middle - Math.floor(cell / side)) * GARDEN_STEP,
    };
  }

  private itemAt(cell: number): ActView356Item | undefined {
    const node = this.ui.itemList.getItemByIndex(cell);
    return node?.components.find((part): part is ActView356Item => 'pop' in part);
  }
}

function stateOf(at: number, progress: number, claimed: number): RowState {
  if (at > progress) return RowState.Locked;
  return at > claimed ? RowState.Ready : RowState.Done;
}
