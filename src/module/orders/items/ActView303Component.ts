import { ActView123Comp } from './ActView123Comp';

/** A level of the honour order. */
export class ActView303Component extends ActView123Comp {}
