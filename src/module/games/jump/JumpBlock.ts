import type { Point } from '#engine/math/geometry';
import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSpine } from '#extension/game/GameSpine';
import type { JumpPlayer } from './JumpPlayer';

/** How a block appears. */
export enum BlockMode {
  /** The first block of a run, where the hero starts. */
  Current = 1,
  /** The second block of a run. */
  Next = 2,
  /** Any later block; it drops from above. */
  Dropping = 3,
}

enum Shape {
  Ellipse = 0,
  Diamond = 1,
}

/** Effect of the dust that a landing block raises. */
const DUST_EFFECT = 'ui_xiangzizhuiluo';
const PICTURE_SCALE = 0.9;
/** Factor for the shape's measures, which were taken from a picture with scale 0.85. */
const SHAPE_SCALE = PICTURE_SCALE / 0.85;
/** Height from which blocks drop. */
const DROP_HEIGHT = 100;
/** Seconds from the beginning of the drop until dust rises. */
const DUST_DELAY = 0.2;
/** Smallest vertical scale of a pressed block. */
const MIN_SCALE = 0.8;
/** Seconds of pressing that would lower the scale from 1 to 0. */
const PRESS_TIME = 6;
/** Maximum distance from the centre, on each axis, at which a landing earns extra points. */
const CENTRE_RADIUS = 10;

/** A block to jump on. Its origin is the middle of its lower edge. */
export class JumpBlock extends BaseComponent {
  static settings: readonly string[] = ['blockPosUse', 'typeShape', 'a', 'b'];

  /** Corners of a diamond: left, right, upper, lower. */
  blockPosUse: readonly Readonly<Point>[] = [];
  typeShape = Shape.Diamond;
  /** Half of an ellipse's width and height. */
  a = 0;
  b = 0;

  /** Set while the block is in use. */
  hero: JumpPlayer | undefined;
  blockType = 0;
  /** Point of the path at which the block's centre lies. */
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

  /** Places the block's centre on a point of the path. `onLanded` is called when a dropping block lies still. */
  init(point: Readonly<Point>, kind: number, mode: BlockMode, onLanded?: () => void): void {
    const { node, ui } = this;
    this.stopTimer();
    stopTweens(node);
    node.setScale(1);
    ui.iconBlock.setScale(PICTURE_SCALE);
    this.blockType = kind;
    this.pos_dianOri = { ...point };
    const restY = point.y - this.getY();
    node.setPosition(point.x - ui.mid.x, restY);
    ui.cloud.active = mode !== BlockMode.Dropping;
    ui.cloudSpine.node.active = false;
    if (mode !== BlockMode.Dropping) return;
    node.y = restY + DROP_HEIGHT;
    this.cancelDust = this.scheduleOnce(() => this.playSpine(), DUST_DELAY);
    tween(node)
      .to(0.2, { y: restY - 10 })
      .to(0.05, { y: restY + 10 })
      .to(0.05, { y: restY - 3 })
      .to(0.03, { y: restY })
      .call(() => onLanded?.())
      .start();
  }

  /** Height of the centre above the block's origin. */
  getY(): number {
    return this.ui.mid.y * SHAPE_SCALE;
  }

  /** Squashes the block as after `seconds` of pressing. Returns the distance by which the hero on it sinks. */
  touchBegin(seconds: number): number {
    stopTweens(this.node);
    const part = Math.min(seconds / PRESS_TIME, 1 - MIN_SCALE);
    this.node.setScale(1, 1 - part);
    return ((part * PRESS_TIME) / 8) * this.ui.iconBlock.height;
  }

  /** Lets the block spring back, the further the more it was pressed. */
  touchEnd(): void {
    const pressed = 1 - this.node.scaleY;
    tween(this.node)
      .to(pressed / 5, { scaleX: 1 + pressed / 2, scaleY: 1 + pressed / 2 })
      .to(pressed / 8, { scaleX: 1 - pressed / 5, scaleY: 1 - pressed / 5 })
      .to(pressed / 10, { scaleX: 1, scaleY: 1 })
      .start();
  }

  /** Whether a world point lies on the block in its current, maybe squashed, shape. A diamond's edge doesn't count. */
  checkPosInBlock(world: Readonly<Point>): boolean {
    const point = this.node.toLocal(world);
    if (this.typeShape === Shape.Diamond)
      return this.leftUp(point) && this.leftDown(point) && this.rightUp(point) && this.rightDown(point);
    if (this.typeShape !== Shape.Ellipse) return false;
    const [across, along] = [
      point.x / (this.a * SHAPE_SCALE),
      (point.y - this.getY()) / (this.b * SHAPE_SCALE),
    ];
    return across ** 2 + along ** 2 <= 1;
  }

  /** 2 for a landing near the centre, else 1. */
  getScore(world: Readonly<Point>): 1 | 2 {
    const { x, y } = this.node.toLocal(world);
    return Math.abs(x - this.ui.mid.x) < CENTRE_RADIUS && Math.abs(y - this.getY()) < CENTRE_RADIUS ? 2 : 1;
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

  /** Plays the dust of the landing, after which a cloud stays. */
  playSpine(): void {
    this.cancelDust = undefined;
    const { cloud, cloudSpine } = this.ui;
    cloudSpine.node.active = true;
    cloudSpine.playOnce(DUST_EFFECT, () => {
      cloudSpine.node.active = false;
      cloud.active = true;
    });
  }

  private isWithin({ x, y }: Readonly<Point>, side: number, end: number): boolean {
    const [from, to] = [this.blockPosUse[side], this.blockPosUse[end]];
    const along = (x / SHAPE_SCALE - from.x) / (to.x - from.x);
    return along > (y / SHAPE_SCALE - from.y) / (to.y - from.y);
  }

  private clear(): void {
    this.hero = undefined;
    this.stopTimer();
    this.ui.cloudSpine.setCompleteListener(undefined);
    this.ui.cloudSpine.node.active = false;
    this.ui.cloud.active = false;
  }
}
