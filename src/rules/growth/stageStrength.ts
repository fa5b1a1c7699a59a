/**
 * One scale for the difficulty of all fights against the game. Players who have just passed stage s of the adventure
 * win a third of the fights of stage s, 70 % of those of stage 0.95 s, 92 % at 0.9 s, 15 % at 1.05 s and 5 % at 1.1 s.
 */
import { TEAM_SIZE } from './teams';

/**
 * Factor by which fighters grow with each level, besides what the level itself adds. Heroes get it with each section.
 */
export const FIGHTER_GROWTH = 1.012;
/** Highest level of heroes and enemies. */
export const TOP_LEVEL = 240;
/** Levels that enemies gain with each stage. */
export const LEVELS_PER_STAGE = 0.8;
/** Levels in a section of a hero. */
export const LEVELS_PER_SECTION = 10;
const SECTIONS = 23;
/** Average strength of a new hero, and what each level adds to it. */
const [BASE_STRENGTH, STRENGTH_PER_LEVEL] = [405, 26.5];
const WHOLE = 10_000;
/** Number of stages for each star that heroes gain after the last section, and the factor that it brings. */
const [STAGES_PER_STAR, STAR_GROWTH] = [4, 1.043];

/** Level of the enemies in a stage. */
export const levelOf = (stage: number): number =>
  Math.min(TOP_LEVEL, Math.round(1 + LEVELS_PER_STAGE * (stage - 1)));

/** Factor for enemies, who have no sections, stars or gear: what heroes have gained from theirs by this stage. */
export function mightOf(stage: number): number {
  return (
    FIGHTER_GROWTH ** (levelOf(stage) - 1) *
    (1 + 1.4 * Math.min(1, stage / 36) + stage / 120) *
    // The first enemies meet an incomplete team.
    Math.min(1, 0.2 + 0.05 * stage)
  );
}

/**
 * Level, life and attack for the `CreepLO` row of an enemy in a fight of a stage. Five enemies with half the life make
 * such a fight; other line-ups share the life in their own way.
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

/** Number of stars that the heroes of a neighbour (a simulated player) have at this stage. */
export const starsBy = (stage: number): number =>
  Math.max(0, Math.floor((stage - SECTIONS * LEVELS_PER_SECTION) / STAGES_PER_STAR));

/** Strength that screens show for a fight of a stage: that of a neighbour at this stage. */
export function strengthAt(stage: number): number {
  const section = Math.min(SECTIONS, Math.floor(stage / LEVELS_PER_SECTION));
  const heroes =
    TEAM_SIZE *
    (BASE_STRENGTH + STRENGTH_PER_LEVEL * (Math.min(TOP_LEVEL, stage) - 1)) *
    FIGHTER_GROWTH ** (LEVELS_PER_SECTION * section) *
    STAR_GROWTH ** starsBy(stage);
  const gear = Math.min(1.53, 1.17 + stage / 650);
  return Math.round(heroes * gear);
}
