type Maker<T> = new () => T;

const instances = new Map<Maker<unknown>, unknown>();

/**
 * The one instance of a manager, module or proxy, made on first use:
 * `static get Ins(): TaskModule { return single(TaskModule); }`
 */
export function single<T>(maker: Maker<T>): T {
  let instance = instances.get(maker) as T | undefined;
  if (!instance) {
    instance = new maker();
    instances.set(maker, instance);
  }
  return instance;
}

/** Forgets every instance, so that a test starts with fresh ones. */
export function forgetSingles(): void {
  instances.clear();
}
