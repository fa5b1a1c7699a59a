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

/** Length of a fish on the screen, by its type. */
const lengths: Partial<Record<number, number>> = { [FishType.Small]: 110, [FishType.Big]: 190 };
const DEFAULT_LENGTH = 130;
/** Number of fish that are shown at full length. In a fuller tank all are smaller. */
const FULL_SIZE_COUNT = 12;

/** Water in which fish swim about. Its node's origin is the lower left corner. */
export class Aquarium extends BaseComponent {
  static settings: readonly string[] = ['swimmer'];

  /** Prefab of a fish, 1 unit long, with its mouth at the origin. */
  swimmer: NodeSpec = {};
  private readonly swimming = new Map<string, Node>();

  /** Fish that are in the water already swim on undisturbed. */
  set fish(fish: readonly Fish_GameDef_S2C[]) {
    const { swimming } = this;
    for (const [uuid, node] of swimming) {
      if (fish.some((other) => other.uuid === uuid)) continue;
      node.destroy();
      swimming.delete(uuid);
    }
    const share = Math.min(1, Math.sqrt(FULL_SIZE_COUNT / fish.length));
    for (const { uuid, code } of fish) {
      const length = (lengths[FishLO.get(code)?.type ?? 0] ?? DEFAULT_LENGTH) * share;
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
