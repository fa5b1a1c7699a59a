/** The records that the messages of every protocol module share. */
export * from './gameDef/battles';
export * from './gameDef/gear';
export * from './gameDef/heroes';
export * from './gameDef/people';
export * from './gameDef/pets';
export * from './gameDef/rewards';
export * from './gameDef/roles';
