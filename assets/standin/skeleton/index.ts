/** All that makes skeletons by code. It loads with the first one. */
export { makeEffect } from './effect';
export { makeFightEffect } from './fight';
export { makeFigure } from './figure';
export { stages } from './staged';
export { makeSwimmer } from './swimmer';
