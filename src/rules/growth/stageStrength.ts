/**
 * One measure for all fights against the game: a fight of stage s is won by a third of those who have just passed
 * stage s of the adventure, by 70 % of them at 0.95 s, by 92 % at 0.9 s, by 15 % at 1.05 s and by 5 % at 1.1 s.
 */

/** Beyond what a level adds, fighters grow by so much with each; heroes get it with the section that they reach. */
export const FIGHTER_GROWTH = 1.012;
/** Heroes and enemies end here. */
export const TOP_LEVEL = 240;
const LEVELS_PER_STAGE = 0.8;
const LEVELS_PER_SECTION = 10;
const SECTIONS = 23;
/** What a new hero is worth on the average, and what each level adds. */
const [WORTH, WORTH_PER_LEVEL] = [405, 26.5];
const TEAM = 5;
const WHOLE = 10_000;
/** Where sections have ended, stars go on: one for so many stages, each worth so much. */
const [STAGES_PER_STAR, STAR_GROWTH] = [4, 1.043];

/** Of the enemies of a stage. */
export const levelOf = (stage: number): number =>
  Math.min(TOP_LEVEL, Math.round(1 + LEVELS_PER_STAGE * (stage - 1)));

/** Enemies have no sections, stars or gear. What heroes get from theirs by then, enemies get here. */
export function mightOf(stage: number): number {
  return (
    FIGHTER_GROWTH ** (levelOf(stage) - 1) *
    (1 + 1.4 * Math.min(1, stage / 36) + stage / 120) *
    // The first ones meet half a team.
    Math.min(1, 0.2 + 0.05 * stage)
  );
}

/**
 * What a row of `CreepLO` says of an enemy in a fight of a stage. Five with half the life make such a fight; other
 * line-ups share it in their own way.
 */
export function creepAt(
  stage: number,
  life = 0.5,
  attack = 1,
): { level: number; life: number; attack: number } {
  const might = mightOf(stage);
  return {
    level: levelOf(stage),
    life: Math.round(life * might * WHOLE),
    attack: Math.round(attack * might * WHOLE),
  };
}

/** How many stars a neighbour's heroes have got by then. */
export const starsBy = (stage: number): number =>
  Math.max(0, Math.floor((stage - SECTIONS * LEVELS_PER_SECTION) / STAGES_PER_STAR));

/** The strength that players are shown for a fight of a stage: that of a neighbour who has come so far. */
export function strengthAt(stage: number): number {
  const section = Math.min(SECTIONS, Math.floor(stage / LEVELS_PER_SECTION));
  const heroes =
    TEAM *
    (WORTH + WORTH_PER_LEVEL * (Math.min(TOP_LEVEL, stage) - 1)) *
    FIGHTER_GROWTH ** (LEVELS_PER_SECTION * section) *
    STAR_GROWTH ** starsBy(stage);
  const gear = Math.min(1.53, 1.17 + stage / 650);
  return Math.round(heroes * gear);
}
