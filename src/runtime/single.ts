type Maker<T> = new () => T;

const instances = new Map<Maker<unknown>, unknown>();
const followers = new Map<Maker<unknown>, (() => void)[]>();

/**
 * The one instance of a manager, module or proxy, made on first use:
 * `static get Ins(): TaskModule { return single(TaskModule); }`
 */
export function single<T>(maker: Maker<T>): T {
  let instance = instances.get(maker) as T | undefined;
  if (!instance) {
    instance = new maker();
    instances.set(maker, instance);
    for (const follow of followers.get(maker) ?? []) follow();
  }
  return instance;
}

/** What follows as soon as the instance is there, before anybody uses it. */
export function whenMade(maker: Maker<unknown>, follow: () => void): void {
  followers.set(maker, [...(followers.get(maker) ?? []), follow]);
  if (instances.has(maker)) follow();
}

/** Forgets every instance, so that a test starts with fresh ones. */
export function forgetSingles(): void {
  instances.clear();
}
