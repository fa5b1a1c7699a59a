import { EngineEvent, engine } from '#engine/Engine';
import { AppEvent, app } from '#engine/host/App';
import { copyNode } from '#engine/prefab/copyNode';
import { Node } from '#engine/scene/Node';
import { BtnEventType } from '#extension/components/BtnEventType';
import { ComponentListener } from '#extension/components/ComponentListener';
import { GameButton } from '#extension/game/GameButton';
import { Mathf } from '#runtime/Mathf';
import { RandomUtils } from '#runtime/RandomUtils';

export enum MGFlyBirdMainComponentEvent {
  Start = 0,
  /** No life is left. Repeated with each step. */
  End = 1,
  CrossObstacle = 2,
  CollisionObstacle = 3,
  /** The bird is completely outside the stage. Repeated with each step. */
  TouchBorder = 4,
  /** The last pair of obstacles has left the stage. Repeated with each step. */
  Pass = 5,
}

/** Simulation steps a second. Speeds are in pixels a step. */
const STEPS_PER_SECOND = 60;
/** Maximum steps in one frame. After a longer hitch the rest is skipped, so that the hitch can't end the run. */
const MAX_STEPS = 4;
/** Degrees by which the bird tilts, for each unit of its vertical speed. */
const TILT_PER_SPEED = 4;
/** Position outside the stage, where unused obstacles are kept. */
const PARKED_X = 1e5;

interface Obstacle {
  readonly node: Node;
  isCrossed: boolean;
  isHit: boolean;
}

/** Two obstacles with a gap between them, through which the bird has to fly. */
interface Pair {
  readonly upper: Obstacle;
  readonly lower: Obstacle;
}

/**
 * A bird that falls, and rises with each tap, and pairs of obstacles that move towards it. The screen around it has to
 * end the run when an event says so.
 */
export class MGFlyBirdMainComponent extends ComponentListener<Record<MGFlyBirdMainComponentEvent, []>> {
  static settings: readonly string[] = [
    ...['speed', 'gravity', 'power', 'life', 'minHeight', 'startY'],
    ...['obstacleSpacingX', 'obstacleSpacingY', 'obstacleCount', 'offectX'],
  ];

  /** Speed at which obstacles and background move to the left. */
  speed = 2.2;
  gravity = 0.1;
  /** Upward speed after a tap. */
  power = 5;
  life = 100;
  /** Minimum height of the lower obstacle. */
  minHeight = 150;
  startY = 0;
  /** Has no effect; the developers' screen shows it among the other settings. */
  obstacleSpacingX = 100;
  /** Vertical gap between the obstacles of a pair, and also the horizontal gap between pairs. */
  obstacleSpacingY = 300;
  /** Number of pairs in a run. */
  obstacleCount = 5;
  /** Horizontal offset of the upper obstacle from the lower one. If it is positive, each of them counts as passed. */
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
  /** Whether the bird waits for the next tap, as the player couldn't see it, and it would otherwise fall at once. */
  private isResting = false;
  private distance = 0;
  private passedCount = 0;
  private lives = 0;
  private riseSpeed = 0;
  private madePairs = 0;
  private pairs: Pair[] = [];
  private readonly idle: Node[] = [];

  getCurLife(): number {
    return this.lives;
  }

  getFlyCount(): number {
    return this.passedCount;
  }

  getFlyedDistance(): number {
    return this.distance;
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
    // Reacts as the finger touches, not when it is lifted, as timing matters here.
    this.hear(this.ui.touchArea, BtnEventType.OnTouchStart, this.onTouch);
    this.hear(app, AppEvent.Hide, this.rest);
    // On a phone that lies on its side, the page covers the game and asks the player to turn it.
    this.hear(engine, EngineEvent.Resize, this.rest);
  }

  override onDestroy(): void {
    super.onDestroy();
    this.template.destroy();
  }

  onTouch(): void {
    this.isResting = false;
    this.riseSpeed = this.power;
  }

  /** Starts a run. Obstacles and count of a paused run stay; only `resetGame` removes them. */
  startGame(): void {
    this.beginAt(this.startY);
    this.madePairs = 0;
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
    this.passedCount = 0;
  }

  override update(dt: number): void {
    if (this.isResting) return;
    for (let left = Math.min(dt * STEPS_PER_SECOND, MAX_STEPS); left > 0 && this.isPlaying; left--)
      this.step(Math.min(left, 1));
  }

  private rest(): void {
    this.isResting = this.isPlaying;
  }

  private beginAt(y: number): void {
    this.isResting = false;
    this.distance = 0;
    this.riseSpeed = 0;
    this.lives = this.life;
    this.ui.bird.y = y;
    this.ui.bird.angle = 0;
  }

  /** Simulates `part` of a step. The result doesn't depend on how a step is divided into frames. */
  private step(part: number): void {
    const { bird, gp_bg } = this.ui;
    const distanceMoved = this.speed * part;
    this.distance += distanceMoved;
    gp_bg.x -= distanceMoved;
    if (gp_bg.x < -gp_bg.width / 2) gp_bg.x += gp_bg.width / 2;
    this.bringObstacles();
    bird.y += this.riseSpeed * part - (this.gravity * part * (part + 1)) / 2;
    this.riseSpeed -= this.gravity * part;
    bird.angle = Mathf.clamp(this.riseSpeed * TILT_PER_SPEED, -40, 20);
    for (const { upper, lower } of this.pairs) {
      upper.node.x -= distanceMoved;
      lower.node.x -= distanceMoved;
    }
    this.checkCrossings();
    this.checkCollisions();
    if (this.madePairs >= this.obstacleCount && !this.pairs.length)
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
    if (next <= edge && this.madePairs < this.obstacleCount) this.makePair(next);
  }

  private makePair(x: number): void {
    const { height } = this.ui.birdStage;
    const freeHeight = height - this.obstacleSpacingY;
    const lowerHeight = this.minHeight + RandomUtils.random() * (freeHeight - this.minHeight);
    this.madePairs++;
    this.pairs.push({
      upper: this.place(x + this.offectX, height / 2, freeHeight - lowerHeight, -1),
      lower: this.place(x, -height / 2, lowerHeight, 1),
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
      node.x = PARKED_X;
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
    this.passedCount++;
    this.dispatchEvent(MGFlyBirdMainComponentEvent.CrossObstacle);
  }

  private checkCollisions(): void {
    const { bird, birdStage } = this.ui;
    const [top, bottom] = [bird.y + bird.height / 2, bird.y - bird.height / 2];
    const half = birdStage.height / 2;
    if (bottom > half || top < -half) {
      this.lives = 0;
      this.dispatchEvent(MGFlyBirdMainComponentEvent.TouchBorder);
    }
    for (const { upper, lower } of this.pairs) {
      if (top > half - upper.node.height) this.hit(upper);
      if (bottom < lower.node.height - half) this.hit(lower);
    }
  }

  /** Takes a life if the bird touches the obstacle, at most once for each obstacle. */
  private hit(obstacle: Obstacle): void {
    if (obstacle.isHit || Math.abs(this.ui.bird.x - obstacle.node.x) >= this.reach) return;
    obstacle.isHit = true;
    this.lives = Mathf.clamp(this.lives - 1, 0, this.life);
    this.dispatchEvent(MGFlyBirdMainComponentEvent.CollisionObstacle);
  }

  /** Horizontal distance between the centres of the bird and an obstacle below which they touch. */
  private get reach(): number {
    return (this.ui.bird.width + this.template.width) / 2;
  }
}
