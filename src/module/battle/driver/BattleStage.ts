interface StageEntry {
  readonly uuid: string;
  begin(): void;
}

/**
 * Queue of all battles but the adventure's, which share one screen. One battle is seen at a time, with its result.
 * Others wait for its end: one that begins at a fixed time doesn't interrupt the one that the player watches.
 */
export class BattleStage {
  private current: StageEntry | undefined;
  private waiting: StageEntry[] = [];

  /** Id of the battle on the stage; empty if the stage is free. */
  get uuid(): string {
    return this.current?.uuid ?? '';
  }

  get isAwaited(): boolean {
    return this.waiting.length > 0;
  }

  enter(entry: StageEntry): void {
    if (this.current && this.current.uuid !== entry.uuid) {
      this.waiting = [...this.waiting.filter(({ uuid }) => uuid !== entry.uuid), entry];
      return;
    }
    this.current = entry;
    entry.begin();
  }

  /** Removes a battle and returns whether it was on the stage. Then `next` begins the one that has waited longest. */
  leave(uuid: string): boolean {
    this.waiting = this.waiting.filter((entry) => entry.uuid !== uuid);
    if (this.current?.uuid !== uuid) return false;
    this.current = undefined;
    return true;
  }

  next(): void {
    if (this.current) return;
    const entry = this.waiting.shift();
    if (entry) this.enter(entry);
  }

  clear(): void {
    this.current = undefined;
    this.waiting = [];
  }
}
