import { bars, bells, drum, type Instrument, wind } from './instruments';
import type { Note } from './mix';

/** Notes one after another, each ringing on. */
const run = (play: Instrument, pitches: string, step: number, seconds: number, strength: number): Note[] =>
  pitches.split(' ').map((pitch, i) => [i * step, pitch, seconds, play, strength]);

const later = (notes: readonly Note[], by: number): Note[] =>
  notes.map(([at, ...rest]) => [at + by, ...rest]);

/** Sounds of the interface, by file name. All are short and soft. */
export const sounds: Readonly<Record<string, readonly Note[]>> = {
  UI_Click1: [[0, 'g5', 0.12, bars, 0.5]],
  UI_Click2: [[0, 'd5', 0.12, bars, 0.5]],
  UI_Switch: run(bars, 'e5 a5', 0.05, 0.12, 0.4),
  Open_View: [[0, 'a5', 0.2, wind, 0.35], ...run(bars, 'c5 g5', 0.06, 0.2, 0.3)], // biome-ignore format: one sound
  Close_View: [[0, 'd5', 0.18, wind, 0.35], ...run(bars, 'g5 c5', 0.06, 0.2, 0.3)], // biome-ignore format: one sound
  UI_Reward_Preview: run(bells, 'e6 g6', 0.08, 0.5, 0.28),
  UI_Reward_Get: run(bells, 'c6 e6 g6 c7', 0.07, 0.7, 0.3),
  UI_Equip: [[0, 'c4', 0.12, drum, 0.5], ...later(run(bells, 'b6 e7', 0.04, 0.4, 0.2), 0.03)], // biome-ignore format: one sound
  UI_Leve_Up: [...run(bells, 'g5 c6 e6 g6', 0.09, 0.8, 0.28), [0.36, 'c7', 0.9, bells, 0.26]],
  UI_HeroUpSection: [
    [0, 'a4', 0.5, wind, 0.4],
    ...later(run(bells, 'c5 g5 c6 e6 g6', 0.09, 0.9, 0.27), 0.12),
  ],
  UI_RollToy: [...run(bars, 'c5 e5 d5 f5 e5 g5', 0.08, 0.12, 0.35), [0.56, 'c6', 0.5, bells, 0.3]],
  UI_Recruit: [[0, 'e5', 0.9, wind, 0.5], ...run(bars, 'c5 d5 e5 g5 a5 c6 d6 e6', 0.1, 0.2, 0.24)], // biome-ignore format: one sound
  UI_DigCrystal: [[0, 'a3', 0.14, drum, 0.6], ...later(run(bells, 'f#6 c#7 a6', 0.05, 0.5, 0.2), 0.02)], // biome-ignore format: one sound
  UI_GetHero: [
    ...run(bells, 'c5 c5 c5 g5', 0.13, 0.8, 0.26),
    ...later(run(bells, 'e5 c6 e6', 0, 1.1, 0.2), 0.42),
  ],
  Battle_Win: [
    ...run(bells, 'g5 c6 e6', 0.14, 0.9, 0.24),
    ...later(run(bells, 'c5 g5 e6 g6', 0, 1.4, 0.2), 0.46),
    [0.46, 'c3', 0.3, drum, 0.5],
  ],
  Battle_Fail: [...run(bars, 'e5 d#5 d5', 0.2, 0.4, 0.35), [0.62, 'c#5', 0.8, bells, 0.3]],
};

/**
 * Sounds of a fight. They are heard a hundred times a minute, for hours, so they are dull, short and as quiet as the
 * music. Each contains a high tone too, as phone speakers can't play low ones.
 */
export const blows: Readonly<Record<string, readonly Note[]>> = {
  Battle_Blow: [[0, 'a3', 0.12, drum, 0.28], [0, 'd5', 0.05, bars, 0.1]], // biome-ignore format: one sound
  Battle_Hit: [[0, 'd4', 0.09, drum, 0.23], [0, 'a5', 0.05, bars, 0.08]], // biome-ignore format: one sound
  Battle_Heavy: [
    [0, 'd3', 0.26, drum, 0.46],
    [0, 'c4', 0.18, drum, 0.42],
    [0, 'e4', 0.24, wind, 0.6],
  ],
  Battle_Shot: [[0, 'a5', 0.14, wind, 0.5], [0, 'g5', 0.07, bars, 0.1]], // biome-ignore format: one sound
  // The drums are timed to the storm's hits.
  Battle_Storm: [[0, 'e5', 0.62, wind, 0.45], ...later(run(drum, 'b3 a3 g3', 0.133, 0.16, 0.32), 0.25)], // biome-ignore format: one sound
  Battle_Heal: run(bells, 'g5 c6 e6', 0.07, 0.5, 0.15),
  Battle_Coin: run(bells, 'a6 d7', 0.06, 0.35, 0.1),
  Battle_Land: [
    [0, 'g2', 0.45, drum, 0.55],
    [0, 'b3', 0.26, drum, 0.5],
    [0, 'd4', 0.4, wind, 0.8],
  ],
  Battle_Tap: [[0, 'c5', 0.05, bars, 0.16]],
};

/** Sounds of fishing: wood, water and a little bell. A cast's splash is timed to the float's landing. */
export const pond: Readonly<Record<string, readonly Note[]>> = {
  Pond_Cast: [
    [0.3, 'a5', 0.26, wind, 0.4],
    [0.92, 'g4', 0.1, drum, 0.26],
    [0.94, 'e5', 0.16, wind, 0.3],
    [0.96, 'a5', 0.12, bars, 0.12],
  ],
  Pond_Bite: [[0, 'd4', 0.1, drum, 0.3], ...run(bars, 'a5 d6', 0.08, 0.14, 0.3)], // biome-ignore format: one sound
  Pond_Catch: [[0, 'd5', 0.5, wind, 0.5], ...later(run(bells, 'd6 f#6 a6', 0.08, 0.6, 0.22), 0.12)], // biome-ignore format: one sound
  Pond_Lost: [[0, 'f5', 0.3, wind, 0.35], ...later(run(bars, 'f#5 d5', 0.14, 0.24, 0.28), 0.05)], // biome-ignore format: one sound
};

/** Two made-up syllables for lines that have no recording. */
export function chirp(seed: number): Note[] {
  const scale = ['c5', 'd5', 'e5', 'g5', 'a5', 'c6'];
  const first = seed % scale.length;
  const second = (first + 1 + (Math.floor(seed / 7) % 4)) % scale.length;
  return [[0, scale[first], 0.14, bars, 0.4], [0.13, scale[second], 0.24, bars, 0.4]]; // biome-ignore format: one sound
}
