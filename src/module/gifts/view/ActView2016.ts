import { ActView1016 } from './ActView1016';

/** Lantern Gifts: the same as the Moon Gifts, at the lantern festival. */
export class ActView2016 extends ActView1016 {}
