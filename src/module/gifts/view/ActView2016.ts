import { ActView1016 } from './ActView1016';

/** The same for the lantern festival. */
export class ActView2016 extends ActView1016 {}
