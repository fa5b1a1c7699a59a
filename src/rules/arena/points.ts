/** Everybody begins with so many points. */
export const FIRST_SCORE = 1000;
/** In the arena of all servers the first of a zone rise at the end of a week, and the last fall. */
export const [RISING, FALLING] = [0.1, 0.2];
/** So many points above the player, or below him, stand those whom he may challenge. */
export const OFFERS = [40, 20, 0, -20, -40] as const;

const [FIRST_STAGE, SPREAD] = [34, 400];

/** The fights of those who have so many points are those of this stage of the adventure. */
export const arenaStage = (score: number): number => FIRST_STAGE * Math.exp((score - FIRST_SCORE) / SPREAD);

/** So many more points than somebody else belong to whoever is so many times as strong. */
export const pointsApart = (times: number): number => SPREAD * Math.log(times);

/** The points that belong to whoever has come to this stage. */
export const arenaScore = (stage: number): number =>
  Math.max(1, Math.round(FIRST_SCORE + pointsApart(Math.max(1, stage) / FIRST_STAGE)));

/** What a fight brings to who began it, or costs him; the other one gets the opposite. `above`: how much more he had. */
export function pointsFor(isWon: boolean, above: number): number {
  return isWon ? Math.max(1, Math.round(12 + above / 4)) : -Math.max(1, Math.round(6 - above / 10));
}
