/** The numbers that every protocol module and the data tables share. */
export * from './common/activities';
export * from './common/features';
export * from './common/kinds';
export * from './common/people';
export * from './common/rewards';
