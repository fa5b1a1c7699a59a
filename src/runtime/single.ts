type Maker<T> = new () => T;

const instances = new Map<Maker<unknown>, unknown>();
const callbacks = new Map<Maker<unknown>, (() => void)[]>();

/**
 * Returns the only instance of a manager, module or proxy, which is made on first use:
 * `static get Ins(): TaskModule { return single(TaskModule); }`
 */
export function single<T>(maker: Maker<T>): T {
  let instance = instances.get(maker) as T | undefined;
  if (!instance) {
    instance = new maker();
    instances.set(maker, instance);
    for (const callback of callbacks.get(maker) ?? []) callback();
  }
  return instance;
}

/** Calls back as soon as the instance exists, before the caller of `single` gets it. */
export function whenMade(maker: Maker<unknown>, callback: () => void): void {
  callbacks.set(maker, [...(callbacks.get(maker) ?? []), callback]);
  if (instances.has(maker)) callback();
}

/** Drops all instances, so that a test starts with new ones. */
export function forgetSingles(): void {
  instances.clear();
}
