/** Initial points of each player. */
export const FIRST_SCORE = 1000;
/** In the arena of all servers: shares of a zone's players who move up and down at the end of a week. */
export const [PROMOTED_SHARE, RELEGATED_SHARE] = [0.1, 0.2];
/** Differences in points between the player and the offered opponents. */
export const OPPONENT_OFFSETS = [40, 20, 0, -20, -40] as const;

/** The stage that matches `FIRST_SCORE`, and the points for a strength that is e times as high. */
const [FIRST_STAGE, SPREAD] = [34, 400];

/** The stage of the adventure whose fights are as hard as those of players with this score. */
export const arenaStage = (score: number): number => FIRST_STAGE * Math.exp((score - FIRST_SCORE) / SPREAD);

/** Difference in points between two players, one of whom is `times` as strong as the other. */
export const pointsApart = (times: number): number => SPREAD * Math.log(times);

/** The score that suits a player who has reached this stage. */
export const arenaScore = (stage: number): number =>
  Math.max(1, Math.round(FIRST_SCORE + pointsApart(Math.max(1, stage) / FIRST_STAGE)));

/** Points that the attacker wins, or loses if below 0. The defender gets the opposite. `above`: the defender's lead. */
export function pointsFor(isWon: boolean, above: number): number {
  return isWon ? Math.max(1, Math.round(12 + above / 4)) : -Math.max(1, Math.round(6 - above / 10));
}
