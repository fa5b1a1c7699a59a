/** Functions of the language and of the page that browsers of 2021 and 2022 lack. */
function provide(target: object, functions: Record<string, unknown>): void {
  for (const [name, value] of Object.entries(functions)) {
    if (!(name in target)) Object.defineProperty(target, name, { value, writable: true, configurable: true });
  }
}

type Test = (value: unknown, index: number, all: readonly unknown[]) => unknown;

provide(Array.prototype, {
  findLastIndex(this: unknown[], test: Test) {
    let index = this.length - 1;
    while (index >= 0 && !test(this[index], index, this)) index--;
    return index;
  },
  findLast(this: unknown[], test: Test) {
    return this[this.findLastIndex(test)];
  },
  toReversed(this: unknown[]) {
    return [...this].reverse();
  },
  toSorted(this: unknown[], compare?: (a: unknown, b: unknown) => number) {
    return [...this].sort(compare);
  },
  toSpliced(this: unknown[], ...change: [start: number, count: number, ...added: unknown[]]) {
    const copy = [...this];
    copy.splice(...change);
    return copy;
  },
  with(this: unknown[], index: number, value: unknown) {
    const copy = [...this];
    copy[index < 0 ? copy.length + index : index] = value;
    return copy;
  },
});

provide(Object, {
  hasOwn: (target: object, name: PropertyKey) => Object.getOwnPropertyDescriptor(target, name) !== undefined,
});

provide(AbortSignal, {
  timeout(ms: number) {
    const limit = new AbortController();
    setTimeout(() => limit.abort(new DOMException('The time is up', 'TimeoutError')), ms);
    return limit.signal;
  },
});
