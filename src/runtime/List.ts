export enum SortType {
  /** Ascending. */
  Upper = 1,
  /** Descending. */
  Lower = 2,
}

/** The members of an array, except for those that `List` overrides. */
type Plain<T> = Omit<T[], 'push' | 'pop' | 'sort' | 'forEach'>;

const PlainArray = Array as unknown as new <T>() => Plain<T>;

/**
 * An array whose methods for adding return the list itself. Repeated message fields arrive as lists. `map`, `filter`
 * and the like return lists too: with a `Symbol.species` of its own, creating a list would take ten times as long.
 */
export class List<T> extends PlainArray<T> {
  static of<T>(...values: T[]): List<T> {
    return new List<T>().addAll(values);
  }

  static from<T>(values: Iterable<T>): List<T> {
    return new List<T>().addAll(values);
  }

  get(index: number): T | undefined {
    return this[index];
  }

  add(value: T): this {
    this[this.length] = value;
    return this;
  }

  push(value: T): this {
    return this.add(value);
  }

  addAll(values: Iterable<T>): this {
    for (const value of values) this.add(value);
    return this;
  }

  insert(index: number, value: T): this {
    this.splice(index, 0, value);
    return this;
  }

  contains(value: T): boolean {
    return this.includes(value);
  }

  remove(value: T): boolean {
    const index = this.indexOf(value);
    if (index < 0) return false;
    this.splice(index, 1);
    return true;
  }

  removeAt(index: number): T | undefined {
    return index >= 0 && index < this.length ? this.splice(index, 1)[0] : undefined;
  }

  pop(): T | undefined {
    return this.removeAt(this.length - 1);
  }

  clear(): void {
    this.length = 0;
  }

  forEach(handler: (value: T, index: number) => void): void {
    for (let i = 0; i < this.length; i++) handler(this[i], i);
  }

  /** Sorts in place; entries that compare equal keep their order. */
  sort(compare?: (a: T, b: T) => number): this {
    Array.prototype.sort.call(this, compare as (a: unknown, b: unknown) => number);
    return this;
  }

  /** Sorts in place by a field of the entries. */
  SortBy(type: SortType, field: keyof T): this {
    const sign = type === SortType.Upper ? 1 : -1;
    return this.sort((a, b) => (a[field] === b[field] ? 0 : a[field] > b[field] ? sign : -sign));
  }

  /** A random entry, or undefined when the list is empty. */
  getRandom(random: () => number = Math.random): T | undefined {
    return this[Math.floor(random() * this.length)];
  }
}
