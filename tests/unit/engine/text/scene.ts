import { settle } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';

const root = new Node('Scene');
root.becomeRoot();

/** Adds a node to an active scene. */
export function show(node: Node): void {
  root.addChild(node);
  settle();
}

export function clearScene(): void {
  root.destroyAllChildren();
}
