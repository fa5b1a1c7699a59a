import { BaseNode, GOES_ON } from './BaseNode';
import type { BehaviorTree } from './BehaviorTree';
import { BehaviorTreeParserFactory, type NodeRecord, type SkillCast } from './BehaviorTreeParserFactory';

/** Nodes that run one after another. */
export class Sequence extends BaseNode {
  private next = 0;

  constructor(protected readonly nodes: readonly BaseNode[]) {
    super();
  }

  override getCostTime(): number {
    return this.nodes.reduce((sum, node) => sum + node.getCostTime(), 0);
  }

  protected override onAdvance(dt: number): number {
    let rest = dt;
    for (; this.next < this.nodes.length; this.next++) {
      const node = this.nodes[this.next];
      node.tree = this.tree;
      rest = node.advance(rest);
      if (rest === GOES_ON) return GOES_ON;
    }
    return rest;
  }

  protected override onEnd(): void {
    this.nodes[this.next]?.drop();
  }
}

abstract class Group extends BaseNode {
  protected readonly nodes: readonly BaseNode[];

  constructor({ Nodes = [] }: NodeRecord, cast: SkillCast) {
    super();
    this.nodes = Nodes.map((record) => BehaviorTreeParserFactory.instance.createParser(record, cast));
  }
}

/** The sequence as a node of the skill data. */
export class Steps extends Sequence {
  constructor({ Nodes = [] }: NodeRecord, cast: SkillCast) {
    super(Nodes.map((record) => BehaviorTreeParserFactory.instance.createParser(record, cast)));
  }
}

/** Runs its nodes in parallel, until the last one has ended. */
export class Together extends Group {
  private running: readonly BaseNode[] = this.nodes;

  override getCostTime(): number {
    return Math.max(0, ...this.nodes.map((node) => node.getCostTime()));
  }

  protected override onAdvance(dt: number): number {
    let rest = dt;
    const running: BaseNode[] = [];
    for (const node of this.running) {
      node.tree = this.tree;
      const left = node.advance(dt);
      if (left === GOES_ON) running.push(node);
      else rest = Math.min(rest, left);
    }
    this.running = running;
    return running.length ? GOES_ON : rest;
  }

  protected override onEnd(): void {
    for (const node of this.running) node.drop();
  }
}

/** Starts its nodes in parallel to the ones that follow, and ends at once. */
export class Aside extends Group {
  protected override onAdvance(dt: number): number {
    for (const node of this.nodes) this.tree.addSyncRun(node);
    return dt;
  }
}

/** Waits for some seconds of the battle. */
export class Wait extends BaseNode {
  private left: number;

  constructor(private readonly seconds: number) {
    super();
    this.left = seconds;
  }

  override getCostTime(): number {
    return this.seconds;
  }

  protected override onAdvance(dt: number): number {
    this.left -= dt;
    return this.left > 0 ? GOES_ON : -this.left;
  }
}

export interface DelayBtNodeVo {
  readonly Duration: number;
}

export class Delay extends Wait {
  constructor({ Duration = 0 }: Partial<DelayBtNodeVo>) {
    super(Duration);
  }
}

/** Calls a function and ends at once. */
export class Call extends BaseNode {
  constructor(private readonly handler: (tree: BehaviorTree) => void) {
    super();
  }

  protected override onAdvance(dt: number): number {
    this.handler(this.tree);
    return dt;
  }
}
