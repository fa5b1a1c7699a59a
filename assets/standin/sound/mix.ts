import { type Instrument, SAMPLE_RATE } from './instruments';

/**
 * A note: its start in seconds, its pitch such as "c5" or "f#4", its length in seconds, its instrument and its
 * strength.
 */
export type Note = readonly [at: number, pitch: string, seconds: number, play: Instrument, strength: number];

const STEPS: Readonly<Record<string, number>> = { c: -9, d: -7, e: -5, f: -4, g: -2, a: 0, b: 2 };

export function hertz(pitch: string): number {
  const [, letter, sharp, octave] = /^([a-g])(#?)(\d)$/.exec(pitch) ?? ['', 'a', '', '4'];
  const steps = STEPS[letter] + (sharp ? 1 : 0) + (Number(octave) - 4) * 12;
  return 440 * 2 ** (steps / 12);
}

/** Milliseconds of work after which the browser may draw a frame. */
const SLICE_TIME = 6;

/** Mixes all notes into one sound. In a loop, notes that ring on past the end are heard at the beginning. */
export async function mix(notes: readonly Note[], loopSeconds?: number): Promise<Float32Array> {
  const end = loopSeconds ?? Math.max(...notes.map(([at, , seconds]) => at + seconds));
  const out = new Float32Array(Math.ceil(end * SAMPLE_RATE));
  const played = new Map<Instrument, Map<string, Float32Array>>();
  let began = performance.now();
  for (const [at, pitch, seconds, play, strength] of notes) {
    const known = played.get(play) ?? new Map<string, Float32Array>();
    const sound = known.get(`${pitch} ${seconds}`) ?? play(hertz(pitch), seconds);
    played.set(play, known.set(`${pitch} ${seconds}`, sound));
    let place = Math.round(at * SAMPLE_RATE) % out.length;
    for (const sample of sound) {
      out[place] += sample * strength;
      if (++place === out.length) place = 0;
    }
    if (performance.now() - began < SLICE_TIME) continue;
    await new Promise((resolve) => setTimeout(resolve));
    began = performance.now();
  }
  return out;
}

/** Encodes the samples as a sound file that every browser reads. */
export function soundFile(samples: Float32Array): ArrayBuffer {
  const file = new DataView(new ArrayBuffer(44 + samples.length * 2));
  const text = (at: number, letters: string) => {
    for (let i = 0; i < letters.length; i++) file.setUint8(at + i, letters.charCodeAt(i));
  };
  text(0, 'RIFF');
  file.setUint32(4, 36 + samples.length * 2, true);
  text(8, 'WAVEfmt ');
  file.setUint32(16, 16, true);
  file.setUint16(20, 1, true); // plain samples
  file.setUint16(22, 1, true); // one channel
  file.setUint32(24, SAMPLE_RATE, true);
  file.setUint32(28, SAMPLE_RATE * 2, true);
  file.setUint16(32, 2, true);
  file.setUint16(34, 16, true);
  text(36, 'data');
  file.setUint32(40, samples.length * 2, true);
  for (let i = 0; i < samples.length; i++) {
    file.setInt16(44 + i * 2, Math.max(-1, Math.min(1, samples[i])) * 32767, true);
  }
  return file.buffer;
}
