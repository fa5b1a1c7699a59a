import { Listener } from '#runtime/Listener';

export interface MemoryInfo {
  /** In bytes. */
  size: number;
  tips: string;
}

/** An event source that can tell what it keeps in memory, and give some of it back. */
export abstract class BaseProfiler extends Listener {
  abstract memoryInfo(): MemoryInfo;
  /** Answers the bytes that became free. */
  abstract freeMemory(): number;
}
