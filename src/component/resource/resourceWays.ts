import type { EventHandler } from '#runtime/Listener';

/** How an entry of a resource bar follows its store, and where a tap leads. */
export interface ResourceWay {
  addEvent(owner: unknown, handler: EventHandler): void;
  removeEvent(owner: unknown, handler: EventHandler): void;
  /** Whether there is a way to more of it now. */
  isOpen?(): boolean;
  openWay?(): void;
}

/** Finds the way of each thing that a resource bar can show. Set by the common feature. */
export const resourceWays = { find: (_type: number, _code: number): ResourceWay | undefined => undefined };
