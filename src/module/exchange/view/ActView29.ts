import { ActView122 } from './ActView122';

/** The Envoy: the second tab of the Bazaar, with a shop of its own. */
export class ActView29 extends ActView122 {}
