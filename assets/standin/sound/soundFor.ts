import { mix, type Note, soundFile } from './mix';
import { blows, chirp, pond, sounds } from './sounds';
import { TUNE_SECONDS, tune } from './tune';

/** For names that nobody knows here. */
const STRIKES = ['Battle_Blow', 'Battle_Hit', 'Battle_Heavy', 'Battle_Shot'];

function chance(name: string): number {
  let sum = 7;
  for (let i = 0; i < name.length; i++) sum = (sum * 31 + name.charCodeAt(i)) >>> 0;
  return sum;
}

function notesFor(path: string): readonly Note[] {
  const name = path.slice(path.lastIndexOf('/') + 1);
  if (path.includes('/voices/')) return chirp(chance(name));
  const known = { ...sounds, ...blows, ...pond };
  if (Object.hasOwn(known, name)) return known[name];
  return blows[STRIKES[chance(name) % STRIKES.length]];
}

/** Plays something fitting into a sound file. It is made on the spot: nothing is downloaded. */
export async function soundFor(path: string): Promise<ArrayBuffer> {
  return soundFile(path.includes('/bgm/') ? await mix(tune, TUNE_SECONDS) : await mix(notesFor(path)));
}
