/** The client's own fixed tables, under one roof. */
export * from './attributes';
export * from './display';
export * from './gameCodes';
export * from './hostCodes';
export * from './PerformType';
export * from './texts';
