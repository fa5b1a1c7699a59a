import { Race } from '#proxy/proto/HeroProto';

interface RaceStyle {
  readonly plate: string;
  readonly letters: string;
  readonly edge: string;
}

/** Colours of a skill's banner, by the caster's race. */
export const raceStyles: Readonly<Record<number, RaceStyle>> = {
  [Race.Common]: { plate: '#8b96a8', letters: '#ffffff', edge: '#39424f' },
  [Race.Fire]: { plate: '#f0512e', letters: '#fffdcc', edge: '#801818' },
  [Race.Water]: { plate: '#2f9be6', letters: '#ffffff', edge: '#16386e' },
  [Race.Soil]: { plate: '#dc8a2a', letters: '#ffffff', edge: '#522500' },
  [Race.Wind]: { plate: '#27a862', letters: '#ffffff', edge: '#005245' },
  [Race.None]: { plate: '#c8479c', letters: '#fff7bf', edge: '#801835' },
};
