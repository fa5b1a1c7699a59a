import type { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import { type BaseNode, BtParserStatusType, GOES_ON } from './BaseNode';
import { Blackboard } from './Blackboard';

/** Runs the nodes of a battle: the main sequence one after another, and others in parallel to it. */
export class BehaviorTree extends BaseComponent {
  static settings: readonly string[] = ['blackboardNode'];

  /** Set by the two test scenes. */
  static TEST_MODEL = false;

  /** Node with the blackboard, whose clock all tree nodes follow. */
  blackboardNode!: Node;
  private board: Blackboard | undefined;
  private readonly main: BaseNode[] = [];
  private side: BaseNode[] = [];

  get blackboard(): Blackboard {
    this.board ??= this.blackboardNode.getComponent(Blackboard);
    if (!this.board) throw new Error('A behaviour tree has no blackboard');
    return this.board;
  }

  get isDone(): boolean {
    return !this.main.length;
  }

  get isSyncDone(): boolean {
    return !this.side.length;
  }

  /** Appends to the main sequence. */
  add(node: BaseNode): void {
    node.tree = this;
    this.main.push(node);
  }

  /** Runs a node from now on, in parallel to the main sequence. */
  addSyncRun(node: BaseNode): void {
    node.tree = this;
    this.side = [...this.side, node];
  }

  /** Like `addSyncRun`, for commands of the player. */
  addCmdRun(node: BaseNode): void {
    this.addSyncRun(node);
  }

  override update(dt: number): void {
    if (this.main.length || this.side.length) this.advance(dt * this.blackboard.pace.timeScale);
  }

  /** Runs the nodes for some battle seconds. */
  advance(seconds: number): void {
    if (!(seconds > 0)) return;
    const { side, main } = this;
    for (const node of side) node.advance(seconds);
    for (let rest = seconds; main.length && rest !== GOES_ON; ) {
      const node = main[0];
      rest = node.advance(rest);
      if (rest !== GOES_ON && main[0] === node) main.shift();
    }
    if (side.length) this.side = this.side.filter(({ _status }) => _status !== BtParserStatusType.Complete);
  }

  /** Drops all nodes. */
  reset(): void {
    const nodes = [...this.side, ...this.main];
    this.main.length = 0;
    this.side = [];
    for (const node of nodes) node.drop();
  }

  clear(): void {
    this.reset();
  }

  override onDestroy(): void {
    this.reset();
  }
}
