import type { Point } from '#engine/math/geometry';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';

/** Above the ground: where they strike each other. */
const HEIGHT = 34;
const BEAT = 0.42;
const PUFFS = [
  [-22, -26, 0],
  [24, -22, BEAT / 2],
] as const;

function part(parent: Node, source: string, width: number, height: number, color: string): Node {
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
    root.setPosition((one.x + other.x) / 2, (one.y + other.y) / 2 + HEIGHT);
    layer.addChild(root);
    // In front of both.
    root.zIndex = 1 - Math.round(ground);
    for (const [x, y, delay] of PUFFS) {
      const puff = part(root, 'kit/fight_puff', 30, 30, '#ffffff');
      const rise = tween(puff)
        .set({ x, y, scale: 0.5, opacity: 230 })
        .to(BEAT * 2, { y: y + 16, scale: 1.1, opacity: 0 });
      tween(puff).delay(delay).repeatForever(rise).start();
    }
    const burst = part(root, 'kit/fight_burst', 58, 50, '#ffc93c');
    const strike = tween(burst)
      .set({ scale: 0.4 })
      .to(BEAT / 2, { scale: 1 }, { easing: 'OutBack' })
      .to(BEAT / 2, { scale: 0.4 });
    tween(burst).repeatForever(strike).start();
  }

  end(): void {
    if (this.root.isValid) this.root.destroy();
  }
}
