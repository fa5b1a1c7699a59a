/** Everybody who lives in the world, real or not. A feature never asks which. */
export { addToCards, cardOf } from './card';
export type { Person, Realm } from './Person';
export {
  answersAt,
  momentsOf,
  peopleOn,
  person,
  somebodyThere,
  visitsOf,
  weigh,
  whoWasThere,
  zealOf,
} from './people';
export { personTeam } from './team';
