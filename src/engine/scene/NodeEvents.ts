import { type EventHandler, Listener } from '#runtime/Listener';
import type { Node } from './Node';

export type NodeHandler = { handle(...values: unknown[]): void }['handle'];

/** Events that the engine itself sends on nodes. */
export enum NodeEvent {
  SizeChanged = 'size-changed',
  ChildAdded = 'child-added',
  ChildRemoved = 'child-removed',
}

/** Arguments of the events that nodes send. Modules with events of their own extend this interface. */
export interface NodeEventMap {
  [NodeEvent.SizeChanged]: [node: Node];
  [NodeEvent.ChildAdded]: [child: Node];
  [NodeEvent.ChildRemoved]: [child: Node];
}

/** An event that climbs from a node to the root until a listener stops it. */
export class BubblingEvent {
  stopped = false;

  constructor(
    readonly type: string,
    readonly detail?: unknown,
  ) {}

  stopPropagation(): void {
    this.stopped = true;
  }
}

/** The named events of one node. Its listeners get the values alone, without the node. */
export class NodeEvents extends Listener {
  protected override callHandler(
    handler: EventHandler,
    owner: unknown,
    _node: object,
    values: unknown[],
  ): void {
    (handler as NodeHandler).apply(owner, values);
  }
}
