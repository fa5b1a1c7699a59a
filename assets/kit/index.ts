/** The parts that every screen is built of. They carry the look of the whole game. */
export * from './button';
export * from './closeHint';
export * from './controls';
export * from './entrance';
export * from './list';
export * as look from './look';
export * from './panel';
export * from './picture';
export { at, centred, fill, GAP, INNER, type Place, share, thumbRoom } from './place';
export * from './rows';
export * from './text';
