import { bars, bells, strings } from './instruments';
import type { Note } from './mix';

/** Seconds of an eighth note. */
const EIGHTH = 0.36;
const BAR = 8 * EIGHTH;

/** One row per bar: the chord with its lowest note first, then the melody in eighths. A dot lets the last note ring. */
const score: readonly (readonly [chord: string, melody: string])[] = [
  ['c3 g3 e4', 'e5 . g5 . c6 . g5 .'],
  ['a2 e3 c4', 'a5 . . e5 c5 . e5 .'],
  ['f2 c3 a3', 'f5 . a5 . c6 . a5 g5'],
  ['g2 d3 b3', 'g5 . . d5 b4 . d5 .'],
  ['c3 g3 e4', 'e5 . g5 . e6 . d6 c6'],
  ['a2 e3 c4', 'c6 . a5 . e5 . a5 .'],
  ['f2 c3 a3', 'a5 . g5 f5 c5 . f5 .'],
  ['g2 d3 b3', 'd5 . e5 . g5 . . .'],
  ['a2 e3 c4', 'c6 . b5 a5 e5 . . .'],
  ['f2 c3 a3', 'a5 . g5 f5 c5 . . .'],
  ['c3 g3 e4', 'g5 . e5 c5 e5 . g5 .'],
  ['g2 d3 b3', 'd5 . . . . . . .'],
];

export const TUNE_SECONDS = score.length * BAR;

/** The quiet background tune, made to loop. */
export const tune: readonly Note[] = score.flatMap(([chord, melody], bar): Note[] => {
  const begin = bar * BAR;
  const tones = chord.split(' ');
  const accompaniment = [0, 1, 2, 1, 0, 1, 2, 1].map(
    (tone, i): Note => [begin + i * EIGHTH, tones[tone], 0.9, bars, i ? 0.1 : 0.16],
  );
  const melodyNotes = melody.split(' ').flatMap(
    (pitch, i): Note[] =>
    pitch === '.' ? [] : [[begin + i * EIGHTH, pitch, 1.6, bells, 0.17]], // biome-ignore format: one thought
  );
  return [
    ...tones.map((pitch): Note => [begin, pitch, BAR + 0.9, strings, 0.07]),
    ...accompaniment,
    ...melodyNotes,
  ];
});
