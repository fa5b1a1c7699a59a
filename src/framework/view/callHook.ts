import type { View } from './base/View';

/** Calls a hook of a screen. A fault in one must not keep the others from opening and closing. */
export function callHook<A extends unknown[]>(
  view: View,
  hook: (...args: A) => void,
  ...args: unknown[]
): void {
  try {
    hook.apply(view, args as A);
  } catch (error) {
    view.logError(`${view.name} failed in ${hook.name}`, error);
  }
}
