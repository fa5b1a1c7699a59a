import { Listener } from '#runtime/Listener';

export interface MemoryInfo {
  /** In bytes. */
  size: number;
  tips: string;
}

/** An event source that reports its memory use and can free memory. */
export abstract class BaseProfiler extends Listener {
  abstract memoryInfo(): MemoryInfo;
  /** Returns the number of bytes that were freed. */
  abstract freeMemory(): number;
}
