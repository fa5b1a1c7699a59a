import type { Point } from '#engine/math/geometry';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';

/** Height of the blows above the ground. */
const BLOW_HEIGHT = 34;
/** Seconds from one blow to the next. */
const BLOW_INTERVAL = 0.42;
/** Dust clouds: x, y and delay in seconds. */
const PUFFS = [
  [-22, -26, 0],
  [24, -22, BLOW_INTERVAL / 2],
] as const;

function addSprite(parent: Node, source: string, width: number, height: number, color: string): Node {
  const node = new Node(source);
  node.setSize(width, height);
  node.color = color;
  node.addComponent(GameSprite).source = source;
  parent.addChild(node);
  return node;
}

/** Blows and dust between two troops, for as long as they fight. */
export class Clash {
  private readonly root = new Node('clash');

  constructor(layer: Node, one: Readonly<Point>, other: Readonly<Point>) {
    const { root } = this;
    const ground = Math.min(one.y, other.y);
    root.setPosition((one.x + other.x) / 2, (one.y + other.y) / 2 + BLOW_HEIGHT);
    layer.addChild(root);
    // Drawn in front of both troops.
    root.zIndex = 1 - Math.round(ground);
    for (const [x, y, delay] of PUFFS) {
      const puff = addSprite(root, 'kit/fight_puff', 30, 30, '#ffffff');
      const rise = tween(puff)
        .set({ x, y, scale: 0.5, opacity: 230 })
        .to(BLOW_INTERVAL * 2, { y: y + 16, scale: 1.1, opacity: 0 });
      tween(puff).delay(delay).repeatForever(rise).start();
    }
    const burst = addSprite(root, 'kit/fight_burst', 58, 50, '#ffc93c');
    const strike = tween(burst)
      .set({ scale: 0.4 })
      .to(BLOW_INTERVAL / 2, { scale: 1 }, { easing: 'OutBack' })
      .to(BLOW_INTERVAL / 2, { scale: 0.4 });
    tween(burst).repeatForever(strike).start();
  }

  end(): void {
    if (this.root.isValid) this.root.destroy();
  }
}
