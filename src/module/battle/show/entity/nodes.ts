import { buildNode, type NodeSpec } from '#engine/prefab/build';
import { Node } from '#engine/scene/Node';
import { BattleEntityType } from '#framework/battle/data/BattleClientDef';
import { BattleBaseModel } from '#framework/battle/model/BattleBaseModel';
import { NodeObjectFactory, NodeObjectType } from '#framework/view/NodeObjectFactory';
import type { BattleEntityModel } from './BattleEntityModel';

interface Prefabs {
  readonly heroPerfab: NodeSpec;
  readonly torchPerfab: NodeSpec | undefined;
  readonly summonerPerfab: NodeSpec | undefined;
}

/** Returns a node for an entity, from the pool if possible; undefined for artifacts, which aren't shown. */
export function takeNode(type: BattleEntityType, prefabs: Prefabs): Node | undefined {
  const { heroPerfab, torchPerfab, summonerPerfab } = prefabs;
  switch (type) {
    case BattleEntityType.HERO:
      return NodeObjectFactory.Ins.get(NodeObjectType.BattleHeroObj) ?? buildNode(heroPerfab);
    case BattleEntityType.TORCH:
      return torchPerfab ? buildNode(torchPerfab) : plainNode();
    case BattleEntityType.SUMMONER:
      return summonerPerfab ? buildNode(summonerPerfab) : plainNode();
    default:
      return undefined;
  }
}

/** Pools a hero's node. Other nodes are destroyed, as they are rarely needed. */
export function putBack(view: BattleEntityModel): void {
  if (!view.node.isValid) return;
  if (view.getData()?.entityType === BattleEntityType.HERO) {
    NodeObjectFactory.Ins.put(NodeObjectType.BattleHeroObj, view.node);
  } else {
    view.clear();
    view.node.destroy();
  }
}

function plainNode(): Node {
  const node = new Node('entity');
  node.addComponent(BattleBaseModel);
  return node;
}
