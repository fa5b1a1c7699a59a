import { mix, type Note, soundFile } from './mix';
import { blows, chirp, pond, sounds } from './sounds';
import { TUNE_SECONDS, tune } from './tune';

/** Sounds for unknown names. */
const FALLBACK_SOUNDS = ['Battle_Blow', 'Battle_Hit', 'Battle_Heavy', 'Battle_Shot'];

function hashOf(name: string): number {
  let sum = 7;
  for (let i = 0; i < name.length; i++) sum = (sum * 31 + name.charCodeAt(i)) >>> 0;
  return sum;
}

function notesFor(path: string): readonly Note[] {
  const name = path.slice(path.lastIndexOf('/') + 1);
  if (path.includes('/voices/')) return chirp(hashOf(name));
  const known = { ...sounds, ...blows, ...pond };
  if (Object.hasOwn(known, name)) return known[name];
  return blows[FALLBACK_SOUNDS[hashOf(name) % FALLBACK_SOUNDS.length]];
}

/** Synthesizes a fitting sound file, so nothing is downloaded. */
export async function soundFor(path: string): Promise<ArrayBuffer> {
  return soundFile(path.includes('/bgm/') ? await mix(tune, TUNE_SECONDS) : await mix(notesFor(path)));
}
