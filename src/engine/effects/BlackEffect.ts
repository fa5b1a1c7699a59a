import { Sprite } from '../render/Sprite';
import { Component, type ComponentKey } from '../scene/Component';
import type { Node } from '../scene/Node';
import { Skeleton } from '../skeleton/Skeleton';
import { Label } from '../text/Label';
import { Material, setMaterial } from './materials';

const kinds: readonly ComponentKey[] = [Sprite, Label, Skeleton];

/**
 * While enabled, the pictures, texts and skeletons on its node and its descendants are drawn as black silhouettes.
 * Nodes that are added after it has loaded, such as a red dot, keep their colours.
 */
export class BlackEffect extends Component {
  private readonly nodes = new Set<Node>();

  override onLoad(): void {
    for (const kind of kinds) {
      for (const { node } of this.node.getComponentsInChildren(kind)) this.nodes.add(node);
    }
  }

  override onEnable(): void {
    for (const node of this.nodes) if (node.isValid) setMaterial(node, Material.BlackSprite);
  }

  override onDisable(): void {
    for (const node of this.nodes) if (node.isValid) setMaterial(node, Material.PlainSprite);
  }

  override onDestroy(): void {
    this.nodes.clear();
  }
}
