import { ActView122 } from './ActView122';

/** The envoy of a festival, who trades as the bazaar does. */
export class ActView29 extends ActView122 {}
