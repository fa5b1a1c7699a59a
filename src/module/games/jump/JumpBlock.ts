import type { Point } from '#engine/math/geometry';
import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSpine } from '#extension/game/GameSpine';
import type { JumpPlayer } from './JumpPlayer';

/** How a block comes to its place. */
export enum BlockMode {
  /** The first two of a run stand there at once. */
  Current = 1,
  Next = 2,
  /** The others drop in. */
  Dropping = 3,
}

enum Shape {
  Ellipse = 0,
  Diamond = 1,
}

const LANDING = 'ui_xiangzizhuiluo';
/** The picture's scale, and the one at which the shape was measured. */
const [SHOWN, MEASURED] = [0.9, 0.85];
const AS_SHOWN = SHOWN / MEASURED;
/** From here blocks drop, and so many seconds later the dust rises. */
const [DROP, DUST] = [100, 0.2];
/** As far as a block is pressed down, and the seconds that a whole one would take. */
const [FLATTEST, PRESS_TIME] = [0.8, 6];
/** So near to the middle, both ways, a landing counts more. */
const CENTRE = 10;

/** A block to jump on. Its own space begins at the middle of its foot. */
export class JumpBlock extends BaseComponent {
  static settings: readonly string[] = ['blockPosUse', 'typeShape', 'a', 'b'];

  /** Corners of a diamond: left, right, up, down. */
  blockPosUse: readonly Readonly<Point>[] = [];
  typeShape = Shape.Diamond;
  /** Half axes of an ellipse, across and along. */
  a = 0;
  b = 0;

  /** While it lies on the way. */
  hero: JumpPlayer | undefined;
  blockType = 0;
  /** The point of the way at which it was placed. */
  pos_dianOri: Point = { x: 0, y: 0 };
  private readonly ui = this.parts({ mid: Node, iconBlock: Node, cloud: Node, cloudSpine: GameSpine });
  private cancelDust: (() => void) | undefined;

  override onEnable(): void {
    super.onEnable();
    this.clear();
  }

  override onDisable(): void {
    super.onDisable();
    this.clear();
    stopTweens(this.node);
  }

  /** Places its middle on a point of the way. `onLanded` hears when one that drops has come to rest. */
  init(point: Readonly<Point>, kind: number, mode: BlockMode, onLanded?: () => void): void {
    const { node, ui } = this;
    this.stopTimer();
    stopTweens(node);
    node.setScale(1);
    ui.iconBlock.setScale(SHOWN);
    this.blockType = kind;
    this.pos_dianOri = { ...point };
    const rest = point.y - this.getY();
    node.setPosition(point.x - ui.mid.x, rest);
    ui.cloud.active = mode !== BlockMode.Dropping;
    ui.cloudSpine.node.active = false;
    if (mode !== BlockMode.Dropping) return;
    node.y = rest + DROP;
    this.cancelDust = this.scheduleOnce(() => this.playSpine(), DUST);
    tween(node)
      .to(0.2, { y: rest - 10 })
      .to(0.05, { y: rest + 10 })
      .to(0.05, { y: rest - 3 })
      .to(0.03, { y: rest })
      .call(() => onLanded?.())
      .start();
  }

  /** The height of its middle above its foot. */
  getY(): number {
    return this.ui.mid.y * AS_SHOWN;
  }

  /** Pressed for so many seconds in all. Answers by how much whoever stands on it has sunk. */
  touchBegin(seconds: number): number {
    stopTweens(this.node);
    const part = Math.min(seconds / PRESS_TIME, 1 - FLATTEST);
    this.node.setScale(1, 1 - part);
    return ((part * PRESS_TIME) / 8) * this.ui.iconBlock.height;
  }

  /** It springs back, the further the more it was pressed. */
  touchEnd(): void {
    const pressed = 1 - this.node.scaleY;
    tween(this.node)
      .to(pressed / 5, { scaleX: 1 + pressed / 2, scaleY: 1 + pressed / 2 })
      .to(pressed / 8, { scaleX: 1 - pressed / 5, scaleY: 1 - pressed / 5 })
      .to(pressed / 10, { scaleX: 1, scaleY: 1 })
      .start();
  }

  /** Whether a point of the world lies on it, as it is pressed now. The edge of a diamond doesn't belong to it. */
  checkPosInBlock(world: Readonly<Point>): boolean {
    const point = this.node.toLocal(world);
    if (this.typeShape === Shape.Diamond)
      return this.leftUp(point) && this.leftDown(point) && this.rightUp(point) && this.rightDown(point);
    if (this.typeShape !== Shape.Ellipse) return false;
    const [across, along] = [point.x / (this.a * AS_SHOWN), (point.y - this.getY()) / (this.b * AS_SHOWN)];
    return across ** 2 + along ** 2 <= 1;
  }

  /** 2 in the middle, else 1. */
  getScore(world: Readonly<Point>): 1 | 2 {
    const { x, y } = this.node.toLocal(world);
    return Math.abs(x - this.ui.mid.x) < CENTRE && Math.abs(y - this.getY()) < CENTRE ? 2 : 1;
  }

  leftUp(point: Readonly<Point>): boolean {
    return this.isWithin(point, 0, 2);
  }

  leftDown(point: Readonly<Point>): boolean {
    return this.isWithin(point, 0, 3);
  }

  rightUp(point: Readonly<Point>): boolean {
    return this.isWithin(point, 1, 2);
  }

  rightDown(point: Readonly<Point>): boolean {
    return this.isWithin(point, 1, 3);
  }

  stopTimer(): void {
    this.cancelDust?.();
    this.cancelDust = undefined;
  }

  /** Dust rises where it has landed, and leaves a cloud. */
  playSpine(): void {
    this.cancelDust = undefined;
    const { cloud, cloudSpine } = this.ui;
    cloudSpine.node.active = true;
    cloudSpine.setCompleteListener(() => {
      cloudSpine.setCompleteListener(undefined);
      cloudSpine.node.active = false;
      cloud.active = true;
    });
    cloudSpine.play(LANDING, false, true);
  }

  private isWithin({ x, y }: Readonly<Point>, side: number, end: number): boolean {
    const [from, to] = [this.blockPosUse[side], this.blockPosUse[end]];
    const along = (x / AS_SHOWN - from.x) / (to.x - from.x);
    return along > (y / AS_SHOWN - from.y) / (to.y - from.y);
  }

  private clear(): void {
    this.hero = undefined;
    this.stopTimer();
    this.ui.cloudSpine.setCompleteListener(undefined);
    this.ui.cloudSpine.node.active = false;
    this.ui.cloud.active = false;
  }
}
