import type { EventMap } from '#runtime/Hearing';
import { type AnyEvents, Listener } from '#runtime/Listener';

export interface MemoryInfo {
  /** In bytes. */
  size: number;
  tips: string;
}

/** An event source that reports its memory use and can free memory. */
export abstract class BaseProfiler<E extends EventMap<E> = AnyEvents> extends Listener<E> {
  abstract memoryInfo(): MemoryInfo;
  /** Returns the number of bytes that were freed. */
  abstract freeMemory(): number;
}
