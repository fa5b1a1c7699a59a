import { AbyssMazeLO } from '#config/table/dungeons';
import type { Point } from '#engine/math/geometry';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { UIUtils } from '#framework/view/UIUtils';
import { type GridInfo_AbyssMaze_S2C, MazeGrid } from '#proxy/proto/AbyssMazeProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { enemiesOf } from '#rules/fight/index';
import { COLUMNS, kindOf } from '#rules/maze/layer';
import { MineClearanceModule } from '../MineClearanceModule';
import { FLIGHT } from './flight';

/** By the number: few mines, some, many. */
const COLORS = ['#3d8f6e', '#3d8f6e', '#cf7d14', '#d2412f'];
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
/** What can be tapped now glows. */
const lights: Partial<Record<MazeGrid, string>> = {
  [MazeGrid.Boss]: '#ff5a3c',
  [MazeGrid.TreasureChest]: '#ffe9a0',
  [MazeGrid.NextLevel]: '#ffe9a0',
};
/** Seconds from one cell to the next, and for the two halves of a turn. */
const [STEP, AWAY, BACK] = [0.035, 0.07, 0.12];

/** A cell of the maze. A tap does what can be done there. */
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
  /** From 1, row by row. */
  index = 0;
  private record: GridInfo_AbyssMaze_S2C | undefined;
  /** It still shows its back. */
  private isTurning = false;
  private readonly motions = new Set<Tween<Node>>();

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
    this.hear(button, BtnEventType.OnTouchTap, () => MineClearanceModule.Ins.tapCell(this.index));
  }

  override onDisable(): void {
    super.onDisable();
    if (!this.motions.size) return;
    this.stop();
    this.draw();
  }

  /** Turns over to its new record, the later the farther `origin` is. What blows up flies to `target`. */
  brokenFunc(origin: number, record: GridInfo_AbyssMaze_S2C | undefined, target?: Readonly<Point>): void {
    this.stop();
    this.record = record;
    this.isTurning = true;
    const { face } = this.ui;
    this.run(
      tween(face)
        .delay(STEP * this.stepsFrom(origin))
        .to(AWAY, { scaleX: 0 })
        .call(() => this.draw())
        .to(BACK, { scaleX: 1 }, { easing: 'OutBack' }),
    );
    if (target) this.throwBomb(target);
  }

  /** The number that it has now. */
  showNum(): void {
    const now = MineClearanceModule.Ins.getMapInfo().get(this.index);
    if (this.record && now?.isTurn) this.record.num = now.num;
    if (!this.isTurning) this.drawNum();
  }

  /** The way to the next layer lies open. */
  openDoor(): void {
    const { thing } = this.ui;
    thing.node.scale = 0.3;
    this.run(tween(thing.node).to(0.18, { scale: 1.16 }).to(0.1, { scale: 0.96 }).to(0.08, { scale: 1 }));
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
    // Mines that were found do no more harm, and after the last layer no door leads on.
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
    num_lb.node.color = COLORS[Math.min(num, COLORS.length - 1)];
  }

  private throwBomb(target: Readonly<Point>): void {
    const { bomb } = this.ui;
    this.node.zIndex = 1;
    bomb.active = true;
    bomb.setPosition(0, 0);
    bomb.scale = 0.4;
    const high = { x: target.x / 2, y: Math.max(0, target.y) + 160 };
    this.run(tween(bomb).to(FLIGHT, { scale: 1.5, angle: -300 }));
    this.run(
      tween(bomb)
        .bezierTo(FLIGHT, high, high, target)
        .call(() => this.dropBomb()),
    );
  }

  private dropBomb(): void {
    this.ui.bomb.active = false;
    this.node.zIndex = 0;
  }

  private run(motion: Tween<Node>): void {
    this.motions.add(motion.call(() => this.motions.delete(motion)).start());
  }

  private stop(): void {
    for (const motion of this.motions) motion.stop();
    this.motions.clear();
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

/** Whom the layer hides. */
function bossFace(): string {
  const { curLayer = 0 } = MineClearanceModule.Ins.getModuleData() ?? {};
  const boss = enemiesOf(AbyssMazeLO.get(curLayer)).find(({ isBoss }) => isBoss);
  const { EEntityTypeHero } = EntityType;
  return (
    (boss && EntityDataLoader.Ins.getDataLoaderByTypeCode(EEntityTypeHero, boss.code)?.icon) || 'icon/ogre'
  );
}
