import type { Node } from '#engine/scene/Node';
import { NodePool } from '#engine/scene/NodePool';
import { single } from '#runtime/single';

/** Kinds of node that come and go in numbers. */
export enum NodeObjectType {
  ItemStartObj = 'ItemStartObj',
  BattleHeroObj = 'BattleHeroObj',
  BattleHpLine = 'BattleHpLine',
}

/** The pools that all screens share, by the kind of their nodes. Who gets none makes one. */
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

  /** Destroys what is kept. */
  clear(): void {
    for (const pool of this.pools.values()) pool.clear();
  }
}
