interface Act {
  readonly uuid: string;
  begin(): void;
}

/**
 * The screen that all battles but the adventure share. One is seen at a time, with its result, and those that come
 * meanwhile wait for its end: who watches a fight isn't torn out of it when another one begins by the clock.
 */
export class BattleStage {
  private current: Act | undefined;
  private waiting: Act[] = [];

  /** Of the battle that has the stage; empty: it is free. */
  get uuid(): string {
    return this.current?.uuid ?? '';
  }

  get isAwaited(): boolean {
    return this.waiting.length > 0;
  }

  enter(act: Act): void {
    if (this.current && this.current.uuid !== act.uuid) {
      this.waiting = [...this.waiting.filter(({ uuid }) => uuid !== act.uuid), act];
      return;
    }
    this.current = act;
    act.begin();
  }

  /** True when it had the stage. Whoever has waited longest may then be let in. */
  leave(uuid: string): boolean {
    this.waiting = this.waiting.filter((act) => act.uuid !== uuid);
    if (this.current?.uuid !== uuid) return false;
    this.current = undefined;
    return true;
  }

  next(): void {
    if (this.current) return;
    const act = this.waiting.shift();
    if (act) this.enter(act);
  }

  clear(): void {
    this.current = undefined;
    this.waiting = [];
  }
}
