import { runInContext } from 'node:vm';
import { builtinEnvironments, type Environment } from 'vitest/runtime';

/** Globals that code uses most, and no test replaces. */
const CONSTANTS = 'Array, Boolean, Error, JSON, Map, Math, Number, Object, Promise, Set, String, WeakMap';

/**
 * Node's environment with faster globals. In the contexts of test files, each look-up of a global takes a hundred times as
 * long as elsewhere, which was a third of the tests' time. Constants of a context don't have this delay.
 */
export default {
  ...builtinEnvironments.node,
  async setupVM(options) {
    const environment = await builtinEnvironments.node.setupVM?.(options);
    if (!environment) throw new Error('This version of Vitest has no contexts for Node');
    runInContext(`const { ${CONSTANTS} } = globalThis;`, environment.getVmContext());
    return environment;
  },
} satisfies Environment;
