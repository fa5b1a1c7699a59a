import { BaseNode } from '#framework/battle/tree/BaseNode';
import type { BattleBlackboard } from '../BattleBlackboard';

/** A node that changes the field. */
export abstract class BattleNode extends BaseNode {
  protected get blackboard(): BattleBlackboard {
    return this.tree.blackboard as BattleBlackboard;
  }
}
