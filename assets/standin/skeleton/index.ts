/** The code that builds skeletons. It is loaded with the first of them. */
export { makeEffect } from './effect';
export { makeFightEffect } from './fight';
export { makeFigure } from './figure';
export { stages } from './staged';
export { makeSwimmer } from './swimmer';
