export type DictionaryKey = string | number;

/** Normalises a key: an id may come as a number or as its digits, and both must find the same entry. */
function normalizeKey(key: DictionaryKey): DictionaryKey {
  if (typeof key === 'number') return key;
  const first = key.charCodeAt(0);
  const digits = (first >= 49 && first <= 57) || first === 45 || key === '0';
  if (!digits || key.length > 20) return key;
  const value = Number(key);
  return String(value) === key ? value : key;
}

/**
 * A map that keeps the order of insertion and can also be read by index. Map fields of messages and the
 * rows of data tables arrive as dictionaries. `Object.freeze` makes one read-only, as it does with a list.
 */
export class Dictionary<K extends DictionaryKey = DictionaryKey, V = unknown> {
  private readonly map = new Map<DictionaryKey, V>();
  /** A cache of the keys in order. It is filled on access by index and emptied when the keys change. */
  private readonly order: K[] = [];

  get length(): number {
    return this.map.size;
  }

  /** Adds a value, or replaces that of an existing key, which keeps its place in the order. */
  add(key: K, value: V): this {
    this.checkWritable();
    this.map.set(normalizeKey(key), value);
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
    return this.map.get(normalizeKey(key));
  }

  get(key: K): V | undefined {
    return this.map.get(normalizeKey(key));
  }

  contains(key: K): boolean {
    return this.map.has(normalizeKey(key));
  }

  remove(key: K): V | undefined {
    this.checkWritable();
    const mapKey = normalizeKey(key);
    const value = this.map.get(mapKey);
    if (this.map.delete(mapKey)) this.order.length = 0;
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

  /** Entries may be removed during the iteration. */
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

  /** The entries as a plain object for JSON, which keeps the order of text keys but not of numbers. */
  toJSON(): Record<string, V> {
    return Object.fromEntries(this.map);
  }

  private checkWritable(): void {
    if (Object.isFrozen(this)) throw new TypeError('This dictionary is read-only');
  }
}
