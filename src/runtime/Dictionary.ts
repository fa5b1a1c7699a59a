export type DictionaryKey = string | number;

/** One form for equal keys: an id may come as a number or as its digits, and both must meet. */
function keyOf(key: DictionaryKey): DictionaryKey {
  if (typeof key === 'number') return key;
  const first = key.charCodeAt(0);
  const digits = (first >= 49 && first <= 57) || first === 45 || key === '0';
  if (!digits || key.length > 20) return key;
  const value = Number(key);
  return String(value) === key ? value : key;
}

/**
 * A map that keeps the order of insertion and can also be read by place. Map fields of messages and the
 * rows of data tables arrive as dictionaries. `Object.freeze` makes one read-only, as it does with a list.
 */
export class Dictionary<K extends DictionaryKey = DictionaryKey, V = unknown> {
  private readonly map = new Map<DictionaryKey, V>();
  /** The keys in order, filled when somebody asks by place and emptied when they change. */
  private readonly order: K[] = [];

  get length(): number {
    return this.map.size;
  }

  /** Sets or adds. A key that is there keeps its place and takes the new value. */
  add(key: K, value: V): this {
    this.checkWritable();
    this.map.set(keyOf(key), value);
    if (this.order.length) this.order.length = 0;
    return this;
  }

  setValue(key: K, value: V): this {
    return this.add(key, value);
  }

  overlay(key: K, value: V): this {
    return this.add(key, value);
  }

  getValue(key: K): V | undefined {
    return this.map.get(keyOf(key));
  }

  get(key: K): V | undefined {
    return this.map.get(keyOf(key));
  }

  contains(key: K): boolean {
    return this.map.has(keyOf(key));
  }

  remove(key: K): V | undefined {
    this.checkWritable();
    const known = keyOf(key);
    const value = this.map.get(known);
    if (this.map.delete(known)) this.order.length = 0;
    return value;
  }

  removeAt(index: number): V | undefined {
    const key = this.getKeyByIndex(index);
    return key === undefined ? undefined : this.remove(key);
  }

  clear(): void {
    this.checkWritable();
    this.map.clear();
    this.order.length = 0;
  }

  getKeyByIndex(index: number): K | undefined {
    if (!this.order.length) for (const key of this.map.keys()) this.order.push(key as K);
    return this.order[index];
  }

  getValueByIndex(index: number): V | undefined {
    const key = this.getKeyByIndex(index);
    return key === undefined ? undefined : this.map.get(key);
  }

  getKeys(): K[] {
    return [...this.map.keys()] as K[];
  }

  getValues(): V[] {
    return [...this.map.values()];
  }

  /** Entries may be removed during the walk. */
  foreach(handler: (key: K, value: V, index: number) => void): void {
    let index = 0;
    for (const [key, value] of [...this.map]) {
      if (this.map.has(key)) handler(key as K, value, index);
      index++;
    }
  }

  /** The first value that passes, in order. */
  find(test: (value: V, key: K) => boolean): V | undefined {
    for (const [key, value] of this.map) if (test(value, key as K)) return value;
    return undefined;
  }

  [Symbol.iterator](): IterableIterator<[K, V]> {
    return this.map.entries() as IterableIterator<[K, V]>;
  }

  /** Written as JSON, text keys keep their order. */
  toJSON(): Record<string, V> {
    return Object.fromEntries(this.map);
  }

  private checkWritable(): void {
    if (Object.isFrozen(this)) throw new TypeError('This dictionary is read-only');
  }
}
