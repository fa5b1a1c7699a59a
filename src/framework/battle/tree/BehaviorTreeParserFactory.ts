import { single } from '#runtime/single';
import type { BattleResVo } from '../data/BattleResVo';
import type { BaseNode } from './BaseNode';
import type { Blackboard } from './Blackboard';

/** A node of a skill's tree as the skill data tell it: its kind, and of its parameters only what isn't the usual. */
export interface NodeRecord {
  readonly Type: string;
  readonly Nodes?: readonly NodeRecord[];
  readonly [parameter: string]: unknown;
}

/** One use of a skill: what its nodes show. */
export interface SkillCast {
  readonly blackboard: Blackboard;
  readonly sourceId: number;
  readonly skillId: number;
  readonly results: readonly BattleResVo[];
  /** Set by its tree: the next may act, while the rest of it runs on. */
  isDone?: boolean;
}

export type NodeClass = new (data: never, cast: SkillCast) => BaseNode;

/** Makes the nodes of skill trees by their kinds. */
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
    if (!type) throw new Error(`No skill node is called "${record.Type}"`);
    return new type(record as never, cast);
  }
}
