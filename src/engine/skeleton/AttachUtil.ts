import { Node } from '../scene/Node';
import { RADIANS } from '../scene/space';
import type { SkeletonBone } from './SkeletonBone';

/** Nodes that follow the bones of a skeleton and take children. */
export class AttachUtil {
  private readonly nodes = new Map<string, Node>();

  constructor(private readonly owner: { node: Node; findBone(name: string): SkeletonBone | undefined }) {}

  /** The nodes that follow a bone; they are made on the first call. */
  generateAttachedNodes(bone: SkeletonBone | string): Node[] {
    const name = typeof bone === 'string' ? bone : bone.name;
    let node = this.nodes.get(name);
    if (!node?.isValid) {
      if (!this.owner.findBone(name)) return [];
      node = new Node(`ATTACHED_NODE:${name}`);
      this.nodes.set(name, node);
      this.owner.node.addChild(node);
      this.follow();
    }
    return [node];
  }

  /** Called after each step of the skeleton. */
  follow(): void {
    if (!this.nodes.size) return;
    for (const [name, node] of this.nodes) {
      const found = this.owner.findBone(name);
      if (!found || !node.isValid) continue;
      // The runtime's y axis points down.
      const { a, b, c, d, worldX, worldY } = found.bone.appliedPose;
      const scaleX = Math.hypot(a, c);
      node.setPosition(worldX, -worldY);
      node.angle = Math.atan2(-c, a) / RADIANS;
      node.setScale(scaleX, scaleX ? (b * c - a * d) / scaleX : 0);
      node.drawn = found.active;
    }
  }
}
