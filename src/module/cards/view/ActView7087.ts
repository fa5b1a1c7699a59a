import { ActView31 } from './ActView31';

/** The same card at a festival. */
export class ActView7087 extends ActView31 {}
