/** Players and neighbours (simulated players), whom features treat alike. */
export { addToCards, cardOf } from './card';
export { everywhere, type Person, type Realm } from './Person';
export {
  answersAt,
  momentsOf,
  neighbourOnlineAt,
  peopleOn,
  peopleOnlineAt,
  person,
  prepareStrengths,
  visitsOf,
  zealOf,
} from './people';
export { personTeam } from './team';
