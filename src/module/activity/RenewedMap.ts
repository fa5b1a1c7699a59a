/** Records by activity code. While all of them load anew, each old one stays until the new one arrives. */
export class RenewedMap<V> {
  private readonly values = new Map<number, V>();
  /** Codes of the records from before the last `renew`. */
  private readonly outdated = new Set<number>();

  get codes(): number[] {
    return [...this.values.keys()];
  }

  get(code: number): V | undefined {
    return this.values.get(code);
  }

  /** Like `get`, but leaves out outdated records. */
  getNew(code: number): V | undefined {
    return this.outdated.has(code) ? undefined : this.values.get(code);
  }

  set(code: number, value: V): void {
    this.values.set(code, value);
    this.outdated.delete(code);
  }

  /** Begins to load all records anew. */
  renew(): void {
    for (const code of this.values.keys()) this.outdated.add(code);
  }

  /** Ends the loading: removes the records that no new one has replaced. */
  endRenewal(): void {
    for (const code of this.outdated) this.values.delete(code);
    this.outdated.clear();
  }

  clear(): void {
    this.values.clear();
    this.outdated.clear();
  }
}
