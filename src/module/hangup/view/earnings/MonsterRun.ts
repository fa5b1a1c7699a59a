import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { NodePool } from '#engine/scene/NodePool';
import { GameSpine, MODEL_QUALITY } from '#extension/game/GameSpine';
import { ResPathUtils } from '#extension/resources/ResPathUtils';

const MODELS = ['XB_01/XB_01', 'XB_02/XB_02'].map((path) => ResPathUtils.getModelPath(path));
const SCALE = 0.24;
/** Distance from the hero's feet at which monsters appear. */
const START_X = 800;
/** Distance from the hero's feet at which monsters are hit. */
const HIT_X = 40;
/** Number of monsters that bring rewards. */
export const REWARD_MONSTERS = 8;
/** Seconds between monsters that bring rewards, and seconds that each runs. */
const REWARD_TIMING = { interval: 0.3, runTime: 0.6 };
/** Seconds between the monsters after them, and seconds that each runs. */
const LATER_TIMING = { interval: 0.5, runTime: 1.3 };
/** Seconds for which a hit monster flies. */
const FLIGHT_TIME = 0.4;

/** Lets monsters run one after another towards the hero, who knocks them out of the picture. */
export class MonsterRun {
  /** Whether new monsters appear. */
  isOn = false;
  /** Speed of the running monsters; 0 stops them. */
  readonly pace = { timeScale: 1 };
  private readonly spare = new NodePool();
  private readonly running = new Map<Node, Tween<Node>>();
  private count = 0;
  private wait = 0;

  /** `onHit` gets the index of a hit monster that brings a reward. `onOver` is called when all of these are gone. */
  constructor(
    private readonly layer: Node,
    private readonly onHit: (index: number, monster: Node) => void,
    private readonly onOver: () => void,
  ) {}

  /** Called in each frame. */
  update(dt: number): void {
    if (!this.isOn || !this.pace.timeScale) return;
    this.wait -= dt;
    if (this.count === REWARD_MONSTERS && !this.running.size) {
      this.count++;
      this.onOver();
    }
    if (this.wait >= 0 || this.count === REWARD_MONSTERS) return;
    const { interval, runTime } = this.count < REWARD_MONSTERS ? REWARD_TIMING : LATER_TIMING;
    this.wait = interval;
    this.send(this.count++, runTime);
  }

  /** Removes all monsters. */
  clear(): void {
    this.isOn = false;
    this.pace.timeScale = 1;
    this.count = this.wait = 0;
    for (const [monster, motion] of this.running) {
      motion.stop();
      monster.destroy();
    }
    this.running.clear();
    this.spare.clear();
  }

  private send(index: number, seconds: number): void {
    const monster = this.spare.get() ?? makeMonster();
    monster.getComponent(GameSpine)!.source = MODELS[index % 2];
    monster.getComponent(GameSpine)!.play('daiji', true);
    monster.setPosition(START_X, 0);
    monster.angle = 0;
    this.layer.addChild(monster);
    const height = 300 + Math.random() * 300;
    const spin = tween(monster).by(FLIGHT_TIME, { angle: 360 * 2 * FLIGHT_TIME });
    const away = tween(monster).bezierTo(
      FLIGHT_TIME,
      { x: HIT_X, y: 0 },
      { x: 400, y: height },
      { x: 700, y: height - 100 },
    );
    const motion = tween(monster, this.pace)
      .to(seconds, { x: HIT_X })
      .call(() => index < REWARD_MONSTERS && this.onHit(index, monster))
      .parallel(spin, away)
      .call(() => {
        this.running.delete(monster);
        this.spare.put(monster);
      });
    this.running.set(monster, motion.start());
  }
}

function makeMonster(): Node {
  const node = new Node('monster');
  // Mirrored, so that they look to the left.
  node.setScale(-SCALE, SCALE);
  node.addComponent(GameSpine).qualityLevel = MODEL_QUALITY.LOW;
  return node;
}
