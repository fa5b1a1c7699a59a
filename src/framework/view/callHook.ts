import type { View } from './base/View';

/** Calls a hook of a screen. Errors are only logged, so that they can't stop other screens from opening and closing. */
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
