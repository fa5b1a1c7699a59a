import type { Node } from '#engine/scene/Node';
import { NodePool } from '#engine/scene/NodePool';
import { single } from '#runtime/single';

/** Kinds of nodes that are pooled because many of them come and go. */
export enum NodeObjectType {
  ItemStartObj = 'ItemStartObj',
  BattleHeroObj = 'BattleHeroObj',
  BattleHpLine = 'BattleHpLine',
}

/** Node pools that all screens share, by kind. If a pool is empty, the caller creates a node. */
export class NodeObjectFactory {
  static get Ins(): NodeObjectFactory {
    return single(NodeObjectFactory);
  }

  private readonly pools = new Map<string, NodePool>();

  get(kind: string): Node | undefined {
    return this.pools.get(kind)?.get();
  }

  put(kind: string, node: Node): void {
    let pool = this.pools.get(kind);
    if (!pool) {
      pool = new NodePool();
      this.pools.set(kind, pool);
    }
    pool.put(node);
  }

  /** Destroys all pooled nodes. */
  clear(): void {
    for (const pool of this.pools.values()) pool.clear();
  }
}
