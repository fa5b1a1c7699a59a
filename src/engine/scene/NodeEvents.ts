import { LogMgr } from '#runtime/LogMgr';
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

interface Entry {
  handler: NodeHandler;
  owner: unknown;
  removed: boolean;
}

/** The named events of one node. */
export class NodeEvents {
  private readonly entries = new Map<string, Entry[]>();

  on(type: string, handler: NodeHandler, owner?: unknown): void {
    const list = this.entries.get(type) ?? [];
    if (list.some((e) => e.handler === handler && e.owner === owner)) return;
    this.entries.set(type, [...list, { handler, owner, removed: false }]);
  }

  off(type: string, handler?: NodeHandler, owner?: unknown): void {
    const list = this.entries.get(type);
    if (!list) return;
    const rest = list.filter((e) => {
      e.removed ||= !handler || (e.handler === handler && e.owner === owner);
      return !e.removed;
    });
    if (rest.length) this.entries.set(type, rest);
    else this.entries.delete(type);
  }

  has(type: string): boolean {
    return this.entries.has(type);
  }

  emit(type: string, values: unknown[]): void {
    const list = this.entries.get(type);
    if (!list) return;
    for (const entry of list) {
      if (entry.removed) continue;
      try {
        entry.handler.apply(entry.owner, values);
      } catch (error) {
        LogMgr.logError(`A listener of node event "${type}" failed`, error);
      }
    }
  }

  clear(): void {
    for (const list of this.entries.values()) for (const entry of list) entry.removed = true;
    this.entries.clear();
  }
}
