/** Functions of the language that browsers of 2021 lack. `tsconfig.browsers.json` lists what the code may use. */
function provide(target: object, functions: Record<string, unknown>): void {
  for (const [name, value] of Object.entries(functions)) {
    if (!(name in target)) Object.defineProperty(target, name, { value, writable: true, configurable: true });
  }
}

type Test = (value: unknown, index: number, all: readonly unknown[]) => unknown;

const listFunctions = {
  findLastIndex(this: unknown[], test: Test) {
    let index = this.length - 1;
    while (index >= 0 && !test(this[index], index, this)) index--;
    return index;
  },
  findLast(this: unknown[], test: Test) {
    return this[this.findLastIndex(test)];
  },
  toReversed(this: unknown[]) {
    return this.slice().reverse();
  },
  toSorted(this: unknown[], compare?: (a: unknown, b: unknown) => number) {
    return this.slice().sort(compare);
  },
  with(this: unknown[], index: number, value: unknown) {
    const copy = this.slice();
    copy[index < 0 ? copy.length + index : index] = value;
    return copy;
  },
};
provide(Array.prototype, listFunctions);
provide(Object.getPrototypeOf(Uint8Array.prototype), listFunctions);

provide(Array.prototype, {
  toSpliced(this: unknown[], ...change: [start: number, count: number, ...added: unknown[]]) {
    const copy = this.slice();
    copy.splice(...change);
    return copy;
  },
});

provide(Object, {
  hasOwn: (target: object, name: PropertyKey) => Object.getOwnPropertyDescriptor(target, name) !== undefined,
});
