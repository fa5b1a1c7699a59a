/** The client's enums and constant tables, for a single import. */
export * from './attributes';
export * from './display';
export * from './gameCodes';
export * from './hostCodes';
export * from './PerformType';
export * from './texts';
