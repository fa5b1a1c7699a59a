import type { Point } from '#engine/math/geometry';
import { Motions } from '#engine/motion/Motions';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { UIUtils } from '#framework/view/UIUtils';
import { type GridInfo_AbyssMaze_S2C, MazeGrid } from '#proxy/proto/AbyssMazeProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { COLUMNS, kindOf } from '#rules/maze/layer';
import { MineClearanceModule } from '../MineClearanceModule';
import { MINE_FLIGHT_TIME } from './flight';

/** Colours of the numbers 0 to 3; higher ones have the last colour. */
const NUMBER_COLORS = ['#3d8f6e', '#3d8f6e', '#cf7d14', '#d2412f'];
const grounds: Partial<Record<MazeGrid, string>> = {
  [MazeGrid.Boss]: 'kit/tile_mine',
  [MazeGrid.TreasureChest]: 'kit/tile_gold',
  [MazeGrid.NextLevel]: 'kit/tile_gold',
};
const things: Partial<Record<MazeGrid, string>> = {
  [MazeGrid.Mine]: 'thing/mine',
  [MazeGrid.TreasureChest]: 'thing/chest',
  [MazeGrid.NextLevel]: 'thing/door',
};
/** Colour of the glow on cells that can be tapped. */
const lights: Partial<Record<MazeGrid, string>> = {
  [MazeGrid.Boss]: '#ff5a3c',
  [MazeGrid.TreasureChest]: '#ffe9a0',
  [MazeGrid.NextLevel]: '#ffe9a0',
};
/** Seconds of delay for each cell between the origin and this one, and for the two halves of a turn. */
const [DELAY_PER_CELL, TURN_AWAY, TURN_BACK] = [0.035, 0.07, 0.12];

/** A cell of the maze's grid. */
export class MineItemComp extends BaseComponent {
  private readonly ui = this.parts({
    face: Node,
    ground: GameSprite,
    light: GameSprite,
    thing: GameSprite,
    num_lb: Label,
    bossTag: Node,
    dot: Node,
    bomb: Node,
  });
  /** Number of the cell, from 1, row by row. */
  index = 0;
  private record: GridInfo_AbyssMaze_S2C | undefined;
  /** Whether the cell is turning over and still shows its back. */
  private isTurning = false;
  private readonly motions = new Motions();

  get data(): GridInfo_AbyssMaze_S2C | undefined {
    return this.record;
  }
  set data(value: GridInfo_AbyssMaze_S2C | undefined) {
    this.record = value;
    this.stop();
    this.draw();
  }

  override onEnable(): void {
    super.onEnable();
    const button = this.getComponent(GameButton);
    if (!button) return;
    this.onTap(button, () => MineClearanceModule.Ins.tapCell(this.index));
  }

  override onDisable(): void {
    super.onDisable();
    if (!this.motions.isRunning) return;
    this.stop();
    this.draw();
  }

  /** Turns the cell over to show `record`, the later the farther `origin` is. With a `target`, a mine flies there. */
  brokenFunc(origin: number, record: GridInfo_AbyssMaze_S2C | undefined, target?: Readonly<Point>): void {
    this.stop();
    this.record = record;
    this.isTurning = true;
    const { face } = this.ui;
    this.motions.run(
      tween(face)
        .delay(DELAY_PER_CELL * this.stepsFrom(origin))
        .to(TURN_AWAY, { scaleX: 0 })
        .call(() => this.draw())
        .to(TURN_BACK, { scaleX: 1 }, { easing: 'OutBack' }),
    );
    if (target) this.throwBomb(target);
  }

  /** Updates the cell's number. */
  showNum(): void {
    const now = MineClearanceModule.Ins.getMapInfo().get(this.index);
    if (this.record && now?.isTurn) this.record.num = now.num;
    if (!this.isTurning) this.drawNum();
  }

  /** Plays the animation of the door to the next layer. */
  openDoor(): void {
    const { thing } = this.ui;
    thing.node.scale = 0.3;
    this.motions.run(
      tween(thing.node).to(0.18, { scale: 1.16 }).to(0.1, { scale: 0.96 }).to(0.08, { scale: 1 }),
    );
  }

  private draw(): void {
    const { ui, record } = this;
    this.isTurning = false;
    const isOpen = record?.isTurn ?? false;
    const kind = isOpen ? kindOf(record?.eventId ?? 0) : MazeGrid.Zero;
    const isOver = kind === MazeGrid.NextLevel && !MineClearanceModule.Ins.isUnderWay;
    const light = isOver ? undefined : lights[kind];
    ui.ground.source = !isOpen ? 'kit/tile_hidden' : (!isOver && grounds[kind]) || 'kit/tile_open';
    ui.thing.source = (kind === MazeGrid.Boss ? bossFace() : things[kind]) ?? '';
    // Mines that were found are harmless, and the door on the last layer leads nowhere.
    const isDone = kind === MazeGrid.Mine || isOver;
    UIUtils.setGrey(ui.thing.node, isDone);
    ui.thing.node.opacity = isDone ? 150 : 255;
    ui.light.node.active = light !== undefined;
    if (light) ui.light.node.color = light;
    ui.bossTag.active = kind === MazeGrid.Boss;
    ui.dot.active = kind === MazeGrid.TreasureChest;
    this.drawNum();
  }

  private drawNum(): void {
    const { num_lb } = this.ui;
    const { isTurn = false, eventId = 0, num = 0 } = this.record ?? {};
    num_lb.node.active = isTurn && !eventId && num > 0;
    num_lb.string = String(num);
    num_lb.node.color = NUMBER_COLORS[Math.min(num, NUMBER_COLORS.length - 1)];
  }

  private throwBomb(target: Readonly<Point>): void {
    const { bomb } = this.ui;
    this.node.zIndex = 1;
    bomb.active = true;
    bomb.setPosition(0, 0);
    bomb.scale = 0.4;
    const peak = { x: target.x / 2, y: Math.max(0, target.y) + 160 };
    this.motions.run(tween(bomb).to(MINE_FLIGHT_TIME, { scale: 1.5, angle: -300 }));
    this.motions.run(
      tween(bomb)
        .bezierTo(MINE_FLIGHT_TIME, peak, peak, target)
        .call(() => this.dropBomb()),
    );
  }

  private dropBomb(): void {
    this.ui.bomb.active = false;
    this.node.zIndex = 0;
  }

  private stop(): void {
    this.motions.stop();
    this.ui.face.scaleX = 1;
    this.ui.thing.node.scale = 1;
    this.dropBomb();
  }

  private stepsFrom(origin: number): number {
    const row = (index: number) => Math.floor((index - 1) / COLUMNS);
    const column = (index: number) => (index - 1) % COLUMNS;
    return Math.max(Math.abs(row(origin) - row(this.index)), Math.abs(column(origin) - column(this.index)));
  }
}

/** Picture of the layer's boss. */
function bossFace(): string {
  const { bossHero } = MineClearanceModule.Ins;
  const { EEntityTypeHero } = EntityType;
  return EntityDataLoader.Ins.getDataLoaderByTypeCode(EEntityTypeHero, bossHero)?.icon || 'icon/ogre';
}
