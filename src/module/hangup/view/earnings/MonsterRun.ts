import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { NodePool } from '#engine/scene/NodePool';
import { GameSpine, MODEL_QUALITY } from '#extension/game/GameSpine';
import { ResPathUtils } from '#extension/resources/ResPathUtils';

const MODELS = ['XB_01/XB_01', 'XB_02/XB_02'].map((path) => ResPathUtils.getModelPath(path));
const SCALE = 0.24;
/** Where they come from and where the hero meets them, from his feet. */
const [START, MEETING] = [800, 40];
/** Those who bring something. */
export const FOES = 8;
/** Seconds from one to the next, and on their way: while they bring something, and afterwards. */
const FIRST = { gap: 0.3, way: 0.6 };
const LATER = { gap: 0.5, way: 1.3 };
const FLIGHT = 0.4;

/** Monsters that run towards the hero and are bumped out of the picture, one after another. */
export class MonsterRun {
  /** Whether new ones come. */
  isOn = false;
  /** 0 holds those under way. */
  readonly pace = { timeScale: 1 };
  private readonly spare = new NodePool();
  private readonly running = new Map<Node, Tween<Node>>();
  private count = 0;
  private wait = 0;

  /** `onHit` hears which of those who bring something was met, and `onOver` that all of them are gone. */
  constructor(
    private readonly layer: Node,
    private readonly onHit: (index: number, monster: Node) => void,
    private readonly onOver: () => void,
  ) {}

  /** To be called in each frame. */
  update(dt: number): void {
    if (!this.isOn || !this.pace.timeScale) return;
    this.wait -= dt;
    if (this.count === FOES && !this.running.size) {
      this.count++;
      this.onOver();
    }
    if (this.wait >= 0 || this.count === FOES) return;
    const manner = this.count < FOES ? FIRST : LATER;
    this.wait = manner.gap;
    this.send(this.count++, manner.way);
  }

  /** All are gone at once. */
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
    monster.setPosition(START, 0);
    monster.angle = 0;
    this.layer.addChild(monster);
    const height = 300 + Math.random() * 300;
    const spin = tween(monster).by(FLIGHT, { angle: 360 * 2 * FLIGHT });
    const away = tween(monster).bezierTo(
      FLIGHT,
      { x: MEETING, y: 0 },
      { x: 400, y: height },
      { x: 700, y: height - 100 },
    );
    const motion = tween(monster, this.pace)
      .to(seconds, { x: MEETING })
      .call(() => index < FOES && this.onHit(index, monster))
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
  // They look to the left.
  node.setScale(-SCALE, SCALE);
  node.addComponent(GameSpine).qualityLevel = MODEL_QUALITY.LOW;
  return node;
}
