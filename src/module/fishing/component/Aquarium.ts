import { FishLO } from '#config/table/fishing';
import { tween } from '#engine/motion/Tween';
import { buildNode, type NodeSpec } from '#engine/prefab/build';
import type { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import { FishType } from '#proxy/proto/FishingProto';
import type { Fish_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { RandomUtils } from '#runtime/RandomUtils';
import { swimLeg } from '../swimLeg';
import { FishModelComponent } from './FishModelComponent';

/** How long a fish is shown, by its type. */
const lengths: Partial<Record<number, number>> = { [FishType.Small]: 110, [FishType.Big]: 190 };
const USUAL = 130;
/** So many have room at that length. Among more all are smaller. */
const AT_EASE = 12;

/** Water in which fish swim about. Its corner at the lower left is where it begins. */
export class Aquarium extends BaseComponent {
  static settings: readonly string[] = ['swimmer'];

  /** How a fish is built: 1 long, its mouth at the origin. */
  swimmer: NodeSpec = {};
  private readonly swimming = new Map<string, Node>();

  /** Whoever is there already swims on. */
  set fish(fish: readonly Fish_GameDef_S2C[]) {
    const { swimming } = this;
    for (const [uuid, node] of swimming) {
      if (fish.some((one) => one.uuid === uuid)) continue;
      node.destroy();
      swimming.delete(uuid);
    }
    const share = Math.min(1, Math.sqrt(AT_EASE / fish.length));
    for (const { uuid, code } of fish) {
      const length = (lengths[FishLO.get(code)?.type ?? 0] ?? USUAL) * share;
      const node = swimming.get(uuid);
      if (node) node.setScale(Math.sign(node.scaleX) * length, length);
      else swimming.set(uuid, this.add(code, length));
    }
  }

  private add(code: number, length: number): Node {
    const { width, height } = this.node;
    const node = buildNode(this.swimmer);
    node.setPosition(RandomUtils.getRandomInt(0, width), RandomUtils.getRandomInt(0, height));
    node.scale = length;
    node.parent = this.node;
    const model = node.find('fishModel')?.getComponent(FishModelComponent);
    if (model) model.data = code;
    this.swim(node);
    return node;
  }

  private swim(node: Node): void {
    const length = node.scaleY;
    const fish = { x: node.x, y: node.y, width: length, facing: Math.sign(node.scaleX) };
    const { x, facing, toX, toY, seconds } = swimLeg(fish, [this.node.width, this.node.height]);
    node.x = x;
    node.scaleX = facing * length;
    tween(node)
      .to(seconds, { x: toX, y: toY })
      .call(() => this.swim(node))
      .start();
  }
}
