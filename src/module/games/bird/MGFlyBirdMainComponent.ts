import { copyNode } from '#engine/prefab/copyNode';
import { Node } from '#engine/scene/Node';
import { ComponentListener } from '#extension/components/ComponentListener';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { Mathf } from '#runtime/Mathf';
import { RandomUtils } from '#runtime/RandomUtils';

export enum MGFlyBirdMainComponentEvent {
  Start = 0,
  /** In every step in which no life is left. */
  End = 1,
  CrossObstacle = 2,
  CollisionObstacle = 3,
  /** In every step in which the bird is wholly out of the stage. */
  TouchBorder = 4,
  /** In every step after the last pair has left the stage. */
  Pass = 5,
}

/** A step is this part of a second. All speeds are told for one. */
const STEPS = 60;
/** A page that was busy makes up for so many steps, and forgets the rest: a hitch must not end the run. */
const MOST_STEPS = 4;
/** Degrees by which the bird looks up or down, by its speed. */
const LEAN = 4;
/** Where obstacles wait for their next use. */
const PARKED = 1e5;

interface Obstacle {
  readonly node: Node;
  isCrossed: boolean;
  isHit: boolean;
}

/** They come together, with the gap between them. */
interface Pair {
  readonly upper: Obstacle;
  readonly lower: Obstacle;
}

/** A bird that falls unless it is tapped, and pairs of obstacles that come along. Whoever hosts it counts and ends the runs. */
export class MGFlyBirdMainComponent extends ComponentListener<Record<MGFlyBirdMainComponentEvent, []>> {
  static settings: readonly string[] = [
    ...['speed', 'gravity', 'power', 'life', 'minHeight', 'startY'],
    ...['obstacleSpacingX', 'obstacleSpacingY', 'obstacleCount', 'offectX'],
  ];

  /** Of all that comes along, to the left. */
  speed = 2.2;
  gravity = 0.1;
  /** Upwards, after a tap. */
  power = 5;
  life = 100;
  /** Of the lower obstacle. */
  minHeight = 150;
  startY = 0;
  obstacleSpacingX = 100;
  /** From the lower obstacle to the upper one, and from pair to pair. */
  obstacleSpacingY = 300;
  /** Pairs in a run. */
  obstacleCount = 5;
  /** Of the upper obstacle. Further to the right it counts for itself. */
  offectX = 0;

  private readonly ui = this.parts({
    birdStage: Node,
    obstacle: Node,
    bird: Node,
    touchArea: GameButton,
    gp_bg: Node,
  });
  private template = new Node();
  private isPlaying = false;
  private flown = 0;
  private count = 0;
  private lives = 0;
  private rise = 0;
  private made = 0;
  private pairs: Pair[] = [];
  private readonly idle: Node[] = [];

  getCurLife(): number {
    return this.lives;
  }

  getFlyCount(): number {
    return this.count;
  }

  getFlyedDistance(): number {
    return this.flown;
  }

  override onLoad(): void {
    super.onLoad();
    const { obstacle, gp_bg } = this.ui;
    this.template = obstacle;
    obstacle.removeFromParent();
    obstacle.anchorY = 0;
    gp_bg.x = 0;
  }

  override onEnable(): void {
    super.onEnable();
    // At once, not when the finger is lifted: every moment counts here.
    this.hear(this.ui.touchArea, BtnEventType.OnTouchStart, this.onTouch);
  }

  override onDestroy(): void {
    super.onDestroy();
    this.template.destroy();
  }

  onTouch(): void {
    this.rise = this.power;
  }

  /** Begins a run, or goes on with one that has stopped: its obstacles and its count stay. */
  startGame(): void {
    this.beginAt(this.startY);
    this.made = 0;
    this.isPlaying = true;
  }

  pauseGame(): void {
    this.isPlaying = false;
  }

  resetGame(): void {
    this.isPlaying = false;
    this.beginAt(0);
    for (const pair of this.pairs.splice(0)) this.park(pair);
    this.ui.gp_bg.x = 0;
    this.count = 0;
  }

  override update(dt: number): void {
    for (let left = Math.min(dt * STEPS, MOST_STEPS); left > 0 && this.isPlaying; left--)
      this.step(Math.min(left, 1));
  }

  private beginAt(y: number): void {
    this.flown = 0;
    this.rise = 0;
    this.lives = this.life;
    this.ui.bird.y = y;
    this.ui.bird.angle = 0;
  }

  /** `part` of a step. However they are cut, the steps of a second lead to the same place. */
  private step(part: number): void {
    const { bird, gp_bg } = this.ui;
    const way = this.speed * part;
    this.flown += way;
    gp_bg.x -= way;
    if (gp_bg.x < -gp_bg.width / 2) gp_bg.x += gp_bg.width / 2;
    this.bringObstacles();
    bird.y += this.rise * part - (this.gravity * part * (part + 1)) / 2;
    this.rise -= this.gravity * part;
    bird.angle = Mathf.clamp(this.rise * LEAN, -40, 20);
    for (const { upper, lower } of this.pairs) {
      upper.node.x -= way;
      lower.node.x -= way;
    }
    this.checkCrossings();
    this.checkCollisions();
    if (this.made >= this.obstacleCount && !this.pairs.length)
      this.dispatchEvent(MGFlyBirdMainComponentEvent.Pass);
    if (this.lives <= 0) this.dispatchEvent(MGFlyBirdMainComponentEvent.End);
  }

  private bringObstacles(): void {
    const { width } = this.template;
    const edge = (this.ui.birdStage.width + width) / 2;
    const [oldest] = this.pairs;
    if (oldest && oldest.upper.node.x < -edge) this.park(this.pairs.shift() as Pair);
    const newest = this.pairs.at(-1)?.lower.node.x;
    const next = newest === undefined ? edge : newest + this.obstacleSpacingY + width;
    if (next <= edge && this.made < this.obstacleCount) this.makePair(next);
  }

  private makePair(x: number): void {
    const { height } = this.ui.birdStage;
    const room = height - this.obstacleSpacingY;
    const low = this.minHeight + RandomUtils.random() * (room - this.minHeight);
    this.made++;
    this.pairs.push({
      upper: this.place(x + this.offectX, height / 2, room - low, -1),
      lower: this.place(x, -height / 2, low, 1),
    });
  }

  private place(x: number, y: number, height: number, direction: 1 | -1): Obstacle {
    const node = this.idle.pop() ?? copyNode(this.template);
    if (!node.parent) this.ui.birdStage.addChild(node, 0);
    node.setPosition(x, y);
    node.height = height;
    node.scaleY = direction;
    return { node, isCrossed: false, isHit: false };
  }

  private park({ upper, lower }: Pair): void {
    for (const { node } of [upper, lower]) {
      node.x = PARKED;
      this.idle.push(node);
    }
  }

  private checkCrossings(): void {
    for (const { upper, lower } of this.pairs) {
      this.checkCrossing(upper);
      if (this.offectX > 0) this.checkCrossing(lower);
    }
  }

  private checkCrossing(obstacle: Obstacle): void {
    if (obstacle.isCrossed || this.ui.bird.x - obstacle.node.x <= this.reach) return;
    obstacle.isCrossed = true;
    this.count++;
    this.dispatchEvent(MGFlyBirdMainComponentEvent.CrossObstacle);
  }

  private checkCollisions(): void {
    const { bird, birdStage } = this.ui;
    const [top, foot] = [bird.y + bird.height / 2, bird.y - bird.height / 2];
    const half = birdStage.height / 2;
    if (foot > half || top < -half) {
      this.lives = 0;
      this.dispatchEvent(MGFlyBirdMainComponentEvent.TouchBorder);
    }
    for (const { upper, lower } of this.pairs) {
      if (top > half - upper.node.height) this.hit(upper);
      if (foot < lower.node.height - half) this.hit(lower);
    }
  }

  /** Each costs one life at most. */
  private hit(obstacle: Obstacle): void {
    if (obstacle.isHit || Math.abs(this.ui.bird.x - obstacle.node.x) >= this.reach) return;
    obstacle.isHit = true;
    this.lives = Mathf.clamp(this.lives - 1, 0, this.life);
    this.dispatchEvent(MGFlyBirdMainComponentEvent.CollisionObstacle);
  }

  /** Nearer than this, side by side, the bird and an obstacle touch. */
  private get reach(): number {
    return (this.ui.bird.width + this.template.width) / 2;
  }
}
