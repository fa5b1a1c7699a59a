import type { ServerFrame } from './frames';

/** A request that waits for its reply. */
export class ProtoCache {
  module = 0;
  cmd = 0;
  c2s: object | undefined;
  /** The caller's list, handed back untouched. */
  args: unknown[] = [];
  /** Seconds of the timer service's clock. */
  timestamp = 0;
  /** Received parts of a split reply. */
  subPacks: ServerFrame[] = [];

  recover(): void {
    this.c2s = undefined;
    this.args = [];
    this.subPacks = [];
  }

  /**
   * Adds a part of a split reply; returns the joined payload once all parts are there. Duplicates and parts of another
   * reply are ignored.
   */
  addPart(frame: ServerFrame): Uint8Array | undefined {
    const first = this.subPacks[0];
    if (first && (first.cmd !== frame.cmd || first.partCount !== frame.partCount)) return undefined;
    if (this.subPacks.some((part) => part.partId === frame.partId)) return undefined;
    this.subPacks.push(frame);
    if (this.subPacks.length < frame.partCount) return undefined;
    const parts = this.subPacks.sort((a, b) => a.partId - b.partId);
    this.subPacks = [];
    const joined = new Uint8Array(parts.reduce((sum, part) => sum + (part.payload?.length ?? 0), 0));
    let offset = 0;
    for (const { payload } of parts) {
      if (!payload) continue;
      joined.set(payload, offset);
      offset += payload.length;
    }
    return joined;
  }
}
