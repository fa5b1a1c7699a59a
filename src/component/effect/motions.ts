import type { Point } from '#engine/math/geometry';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';

/** Lets a node appear: it grows a little too large, then settles. */
export const pop = (node: Node): Tween<Node> =>
  tween(node)
    .set({ active: true, scale: 0.3 })
    .to(0.14, { scale: 1.18 })
    .to(0.09, { scale: 0.94 })
    .to(0.08, { scale: 1 });

/** Shakes a node that the player should tap: three times, then again after a pause. `rest`: its angle in between. */
export function beckon(node: Node, rest = 0): Tween<Node> {
  const shake = tween(node)
    .to(0.1, { angle: rest - 5 })
    .to(0.1, { angle: rest + 5 });
  return tween(node).repeat(3, shake).to(0.05, { angle: rest }).delay(0.4).repeatForever();
}

/** Light that spreads and fades. */
export const flash = (node: Node, seconds: number): Tween<Node> =>
  tween(node)
    .set({ active: true, scale: 0.4, opacity: 255 })
    .to(seconds * 0.6, { scale: 1.15 }, { easing: 'OutQuad' })
    .to(seconds * 0.4, { scale: 1.25, opacity: 0 })
    .set({ active: false });

const [PIECES, FLIGHT_DISTANCE, FALL_HEIGHT] = [8, 74, 26];

/** Eight petals, flakes or hearts fly off from a place and fade. */
export function puff(layer: Node, { x, y }: Readonly<Point>, source = 'icon/cherry-blossom'): void {
  for (let i = 0; i < PIECES; i++) {
    const piece = new Node('puffPiece');
    piece.setSize(30, 30);
    piece.setPosition(x, y);
    piece.addComponent(GameSprite, { source });
    layer.addChild(piece);
    const angle = ((i + 0.5) / PIECES) * 2 * Math.PI;
    tween(piece)
      .parallel(
        tween(piece).by(0.5, { x: Math.cos(angle) * FLIGHT_DISTANCE, angle: 120 }, { easing: 'OutQuad' }),
        tween(piece)
          .by(0.3, { y: Math.sin(angle) * FLIGHT_DISTANCE }, { easing: 'OutQuad' })
          .by(0.2, { y: -FALL_HEIGHT }, { easing: 'InQuad' }),
        tween(piece).delay(0.25).to(0.25, { scale: 0.3, opacity: 0 }),
      )
      .call(() => piece.destroy())
      .start();
  }
}
