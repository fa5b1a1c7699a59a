import { ActView31 } from './ActView31';

/** Pumpkins: the Gift Week card at a festival. */
export class ActView7087 extends ActView31 {}
