import { type EventTouch, TouchType } from '#engine/input/EventTouch';
import type { Point } from '#engine/math/geometry';
import { stopTweens, type Tween, tween } from '#engine/motion/Tween';
import { buildNode, type NodeSpec } from '#engine/prefab/build';
import { Node } from '#engine/scene/Node';
import { NodePool } from '#engine/scene/NodePool';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import type { JumpGame } from '#rules/activities/skillRuns';
import { Mathf } from '#runtime/Mathf';
import { RandomUtils } from '#runtime/RandomUtils';
import { Flight } from './Flight';
import { BlockMode, JumpBlock } from './JumpBlock';
import { JumpPlayer, LandingKind } from './JumpPlayer';

export enum JumpViewGameState {
  Ready = 0,
  /** A run is under way, and presses are taken. */
  play = 1,
  /** The run has ended, or hasn't been started by the screen. */
  over = 2,
}

/** Kinds of blocks that double the points, and on which the hero slides. */
const [DOUBLE_BLOCK, ICE_BLOCK] = [7, 8];
/** Places of the first two blocks. They set the slope of the whole path. */
const FIRST_POINTS: readonly Point[] = [
  { x: -140, y: -140 },
  { x: 110, y: 0 },
];
/** Maximum seconds of a press. */
const MAX_PRESS = 1.5;
/** Length of a jump for each second of the press. */
const JUMP_SPEED = 500;
/** Seconds that ice adds to the press, as the hero slides on. */
const SLIDE_TIME = 0.05;
/** Full width of the bar that shows the press. */
const BAR_WIDTH = 315;
/** Limits for the distance between two blocks. */
const [MIN_DISTANCE, MAX_DISTANCE] = [290, 450];
/** Number of blocks above which the oldest one is removed. */
const MAX_BLOCKS = 5;
const MAX_WEIGHT_SUM = 10_000;
/** Distance from the screen's centre down to the path. */
const PATH_OFFSET = 230;

interface Press {
  /** Id of the touch. */
  readonly id: number;
  /** Time at which the touch began. */
  readonly begunAt: number;
  /** Seconds of the press that are already shown. */
  shownTime: number;
  /** The hero's height when it began. */
  readonly y: number;
}

/** A game in which a hero jumps from block to block: the longer the press, the further the jump. */
export class JumpViewComp extends BaseComponent {
  static settings: readonly string[] = ['blockList'];

  /** A prefab for each kind of block. */
  blockList: readonly NodeSpec[] = [];
  gameType = JumpViewGameState.Ready;
  private readonly ui = this.parts({
    blockParent: Node,
    hero: JumpPlayer,
    curScoreLb: Label,
    powerLine: Node,
  });
  private readonly pools = new Map<number, NodePool>();
  private rules: JumpGame | undefined;
  private curBlock: JumpBlock | undefined;
  private nextBlock: JumpBlock | undefined;
  private press: Press | undefined;
  /** True while a block drops, the hero slides or the view scrolls; no press is taken then. */
  private viewMove = false;
  private score = 0;
  private onFinish: ((score: number) => void) | undefined;
  private flight: Tween | undefined;

  override onEnable(): void {
    super.onEnable();
    this.cancelPress();
    this.hear(this.node, TouchType.TOUCH_START, this.touch_start);
    this.hear(this.node, TouchType.TOUCH_END, this.touch_end);
    this.hear(this.node, TouchType.TOUCH_CANCEL, this.touch_cancel);
  }

  override onDisable(): void {
    super.onDisable();
    this.cancelPress();
    this.stopTween();
  }

  override onDestroy(): void {
    super.onDestroy();
    for (const pool of this.pools.values()) pool.clear();
  }

  /** Points of the current run. */
  get curScore(): number {
    return this.score;
  }

  /** Starts a new run. `onFinish` is called once, with its points. */
  game_start(rules: JumpGame, onFinish: (score: number) => void): void {
    const { hero, curScoreLb, powerLine } = this.ui;
    this.rules = rules;
    this.onFinish = onFinish;
    this.cancelPress();
    this.stopTween();
    this.cleanAllblock();
    this.gameType = JumpViewGameState.play;
    stopTweens(this.world);
    this.world.setPosition(0, 0);
    this.face(1);
    this.score = 0;
    curScoreLb.string = '0';
    if (powerLine.parent) powerLine.parent.opacity = 255;
    powerLine.width = 0;
    this.setHeroAct(FIRST_POINTS[0]);
    hero.rotateNode.rotation = 0;
    this.createBlock(FIRST_POINTS[0], 0, BlockMode.Current);
    this.createBlock(FIRST_POINTS[1], 0, BlockMode.Next);
  }

  /** Hides the bar while there is no run. */
  outGame(): void {
    const bar = this.ui.powerLine.parent;
    if (bar) bar.opacity = 0;
  }

  override update(dt: number): void {
    const { press } = this;
    if (!press) return;
    press.shownTime = Math.min(press.shownTime + dt, MAX_PRESS);
    this.showPress(press, press.shownTime);
  }

  private touch_start(touch: EventTouch): void {
    if (this.gameType !== JumpViewGameState.play || !this.ui.hero.canTouch || this.viewMove) return;
    const { press } = this;
    if (press) {
      // A longer press is that of a thumb that holds the phone.
      if (touch.time - press.begunAt < MAX_PRESS) return;
      this.endPress(press);
    }
    this.press = { id: touch.id, begunAt: touch.time, shownTime: 0, y: this.ui.hero.node.y };
  }

  private touch_end(touch: EventTouch): void {
    const { press } = this;
    if (press?.id !== touch.id) return;
    this.press = undefined;
    // The exact time counts, not the sum of the frames, which may be longer or shorter.
    const seconds = Mathf.clamp(touch.time - press.begunAt, 0, MAX_PRESS);
    this.showPress(press, seconds);
    this.jump(seconds);
    this.curBlock?.touchEnd();
  }

  /** The system has cancelled the touch, for instance for a phone call: the hero doesn't jump. */
  private touch_cancel(touch: EventTouch): void {
    if (this.press?.id === touch.id) this.endPress(this.press);
  }

  /** Ends a press without a jump. */
  private endPress({ y }: Press): void {
    this.press = undefined;
    this.ui.hero.node.y = y;
    this.ui.powerLine.width = 0;
    this.curBlock?.touchEnd();
  }

  private showPress({ y }: Press, seconds: number): void {
    this.ui.hero.node.y = y - (this.curBlock?.touchBegin(seconds) ?? 0);
    this.ui.powerLine.width = BAR_WIDTH * Math.sin(((seconds / MAX_PRESS) * Math.PI) / 2);
  }

  /** Decides at once where the hero lands, and shows the outcome after the jump. */
  private jump(seconds: number): void {
    const { curBlock, nextBlock } = this;
    const { hero } = this.ui;
    if (!curBlock || !nextBlock) return;
    const from = hero.node.position;
    const goal = nextBlock.pos_dianOri;
    const distance = Math.hypot(goal.x - from.x, goal.y - from.y);
    const along = (seconds: number): Point => {
      const part = (JUMP_SPEED * seconds) / distance;
      return { x: from.x + (goal.x - from.x) * part, y: from.y + (goal.y - from.y) * part };
    };
    const end = along(seconds);
    const slideEnd = along(seconds + SLIDE_TIME);
    const isOn = (block: JumpBlock, point: Point) => block.checkPosInBlock(this.world.toWorld(point));
    const outcome = isOn(curBlock, end)
      ? () => {}
      : !isOn(nextBlock, end)
        ? () => this.playDie()
        : nextBlock.blockType === ICE_BLOCK
          ? () => this.slide(slideEnd, isOn(nextBlock, slideEnd))
          : () => this.land(end);

    hero.canTouch = false;
    const flight = new Flight(hero, from, end);
    this.flight = tween(flight)
      .to(0.3, { startTime: 1 }, { easing: 'OutQuad' })
      .to(0.2, { endTime: 1 })
      .delay(0.1)
      .call(() => {
        outcome();
        hero.canTouch = true;
        this.ui.powerLine.width = 0;
      })
      .start();
  }

  private slide(to: Point, isOnBlock: boolean): void {
    this.viewMove = true;
    tween(this.ui.hero.node)
      .to(0.2, to)
      .call(() => {
        this.viewMove = false;
        if (isOnBlock) this.land(to);
        else this.playDie();
      })
      .start();
  }

  private land(point: Point): void {
    const isCentre = this.nextBlock?.getScore(this.world.toWorld(point)) === 2;
    this.addScore(isCentre ? LandingKind.Centre : LandingKind.Ordinary);
    this.pdCreateBlock();
  }

  private addScore(kind: LandingKind): void {
    const { hero, curScoreLb } = this.ui;
    const { middlePoints: centre = 0, points: ordinary = 0, doubleFactor: times = 1 } = this.rules ?? {};
    const points =
      (kind === LandingKind.Centre ? centre : ordinary) *
      (this.nextBlock?.blockType === DOUBLE_BLOCK ? times : 1);
    if (kind === LandingKind.Centre) hero.playSpine();
    this.score += points;
    curScoreLb.string = String(this.score);
    hero.showDamage(points, kind);
  }

  private playDie(): void {
    this.gameType = JumpViewGameState.over;
    const { node } = this.ui.hero;
    tween(node)
      .by(0.5, { y: -150 })
      .call(() => {
        const { onFinish } = this;
        this.onFinish = undefined;
        onFinish?.(this.score);
      })
      .start();
  }

  // --- the path ---

  private pdCreateBlock(): void {
    this.cleanBlock();
    const [last, newest] = [this.curBlock, this.nextBlock];
    if (!last || !newest) return;
    const [from, to] = [last.pos_dianOri, newest.pos_dianOri];
    const length = Math.hypot(to.x - from.x, to.y - from.y);
    // The horizontal direction changes with every block.
    const direction = { x: (from.x - to.x) / length, y: (to.y - from.y) / length };
    const distance = RandomUtils.getRandomNumber(MIN_DISTANCE, MAX_DISTANCE);
    this.face(direction.x > 0 ? 1 : -1);
    this.viewMove = true;
    const point = { x: to.x + direction.x * distance, y: to.y + direction.y * distance };
    this.createBlock(point, this.randomType(), BlockMode.Dropping, () => this.moveDir());
  }

  /** Scrolls the current and the next block to the middle. */
  private moveDir(): void {
    const [here, there] = [this.curBlock?.node, this.nextBlock?.node];
    if (!here || !there) return;
    tween(this.world)
      .to(0.5, { x: -(here.x + there.x) / 2, y: -(here.y + there.y) / 2 - PATH_OFFSET })
      .call(() => {
        this.viewMove = false;
      })
      .start();
  }

  /** Draws a kind of block by the weights of the rules. */
  private randomType(): number {
    const weights = this.rules?.blocks.map(({ weight }) => weight) ?? [];
    const weightSum = weights.reduce((sum, weight) => sum + weight, 0);
    let drawn = RandomUtils.getRandomInt(0, Math.min(weightSum, MAX_WEIGHT_SUM));
    return Math.max(
      0,
      weights.findIndex((weight) => {
        if (drawn <= weight) return true;
        drawn -= weight;
        return false;
      }),
    );
  }

  private createBlock(point: Point, kind: number, mode: BlockMode, onLanded?: () => void): void {
    const node = this.getBlockNodeByType(kind);
    this.ui.blockParent.addChild(node);
    const block = node.getComponent(JumpBlock);
    if (!block) return;
    block.hero = this.ui.hero;
    block.init(point, kind, mode, onLanded);
    if (mode === BlockMode.Current) this.curBlock = block;
    else {
      if (mode === BlockMode.Dropping) this.curBlock = this.nextBlock;
      this.nextBlock = block;
    }
  }

  private getBlockNodeByType(kind: number): Node {
    return this.poolOf(kind).get() ?? buildNode(this.blockList[kind] ?? this.blockList[0]);
  }

  private cleanAllblock(): void {
    for (const node of [...this.ui.blockParent.children]) this.recoveryBlock(node);
    this.curBlock = undefined;
    this.nextBlock = undefined;
  }

  private cleanBlock(): void {
    const { children } = this.ui.blockParent;
    if (children.length > MAX_BLOCKS) this.recoveryBlock(children[0]);
  }

  private recoveryBlock(node: Node): void {
    this.poolOf(node.getComponent(JumpBlock)?.blockType ?? 0).put(node);
  }

  private poolOf(kind: number): NodePool {
    const pool = this.pools.get(kind) ?? new NodePool();
    this.pools.set(kind, pool);
    return pool;
  }

  // --- the hero ---

  /** Lets the hero drop onto the first block. */
  private setHeroAct({ x, y }: Point): void {
    const { hero } = this.ui;
    const { node } = hero;
    hero.stopAllAction();
    node.rotation = 0;
    node.anchorY = 0;
    node.setPosition(x, y + 200);
    hero.canTouch = false;
    tween(node)
      .to(0.2, { y: y - 10 })
      .to(0.08, { y: y + 50 })
      .to(0.07, { y: y - 5 })
      .to(0.06, { y: y + 10 })
      .to(0.03, { y })
      .call(() => {
        hero.canTouch = true;
      })
      .start();
  }

  /** Turns the hero, but not the text above it. */
  private face(direction: 1 | -1): void {
    const { node, damageNode } = this.ui.hero;
    node.scaleX = direction * Math.abs(node.scaleX);
    damageNode.scaleX = direction;
  }

  private stopTween(): void {
    this.flight?.stop();
    this.flight = undefined;
  }

  private cancelPress(): void {
    this.press = undefined;
    this.viewMove = false;
  }

  /** The node that scrolls, with the hero and all blocks. */
  private get world(): Node {
    return this.ui.hero.node.parent as Node;
  }
}
