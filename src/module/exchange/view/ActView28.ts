import { ActView2122 } from './ActView2122';

/** The Fair: a festival's shop in a panel of its own. */
export class ActView28 extends ActView2122 {}
