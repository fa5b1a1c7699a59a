import { single } from '#runtime/single';
import type { BattleResVo } from '../data/BattleResVo';
import type { BaseNode } from './BaseNode';
import type { Blackboard } from './Blackboard';

/** A node of a skill tree in the skill data: its type, and those parameters that differ from the defaults. */
export interface NodeRecord {
  readonly Type: string;
  readonly Nodes?: readonly NodeRecord[];
  readonly [parameter: string]: unknown;
}

/** One use of a skill, which the nodes of its tree show. */
export interface SkillCast {
  readonly blackboard: Blackboard;
  readonly sourceId: number;
  readonly skillId: number;
  readonly results: readonly BattleResVo[];
  /** Set by the skill's tree when the next fighter may act, although some nodes still run. */
  isDone?: boolean;
}

export type NodeClass = new (data: never, cast: SkillCast) => BaseNode;

/** Creates the nodes of skill trees by type. */
export class BehaviorTreeParserFactory {
  static get instance(): BehaviorTreeParserFactory {
    return single(BehaviorTreeParserFactory);
  }

  private readonly kinds = new Map<string, NodeClass>();

  register(kinds: Readonly<Record<string, NodeClass>>): void {
    for (const [name, type] of Object.entries(kinds)) this.kinds.set(name, type);
  }

  createParser(record: NodeRecord, cast: SkillCast): BaseNode {
    const type = this.kinds.get(record.Type);
    if (!type) throw new Error(`Unknown type of skill node: "${record.Type}"`);
    return new type(record as never, cast);
  }
}
