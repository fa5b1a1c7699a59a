import './look/LookBatcherPipe';
import type { Node } from '../scene/Node';
import { Look } from './look/Look';
import { PictureLook } from './look/PictureLook';

/** Names of the ways to draw a picture, text or skeleton. */
export const Material = {
  PlainSprite: 'plain-sprite',
  PlainSpine: 'plain-spine',
  BlackSprite: 'resources/materials/black-sprite',
  BlackSpine: 'resources/materials/black-spine',
} as const;
export type Material = (typeof Material)[keyof typeof Material];

const activeLooks = new WeakMap<Node, PictureLook>();

/** Sets how the picture, text or skeleton on a node is drawn. Its children stay as they are. */
export function setMaterial(node: Node, material: Material): void {
  const black = material === Material.BlackSprite || material === Material.BlackSpine;
  const look = activeLooks.get(node);
  if (black === !!look) return;
  if (look) {
    look.end();
    activeLooks.delete(node);
  } else activeLooks.set(node, new PictureLook(node, Look.Black));
}
