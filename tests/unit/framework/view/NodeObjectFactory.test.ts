import { expect, it } from 'vitest';
import { Component } from '#engine/scene/Component';
import { Node } from '#engine/scene/Node';
import { NodeObjectFactory, NodeObjectType } from '#framework/view/NodeObjectFactory';

class Counted extends Component {
  log: string[] = [];
  impl(): void {
    this.log.push('out');
  }
  recover(): void {
    this.log.push('back');
  }
}

it('returned nodes are reused, each once, and destroyed ones never', () => {
  const pool = new NodeObjectFactory();
  const { BattleHeroObj, BattleHpLine } = NodeObjectType;
  const [parent, node, dead] = [new Node(), new Node(), new Node()];
  const { log } = node.addComponent(Counted);
  parent.addChild(node);
  dead.destroy();
  for (const each of [node, node, dead]) pool.put(BattleHeroObj, each);
  expect([parent.childrenCount, pool.get(BattleHpLine)]).toEqual([0, undefined]);
  expect([pool.get(BattleHeroObj), pool.get(BattleHeroObj), log]).toEqual([node, undefined, ['back', 'out']]);
  pool.put(BattleHeroObj, node);
  pool.clear();
  expect([node.isValid, pool.get(BattleHeroObj)]).toEqual([false, undefined]);
});
