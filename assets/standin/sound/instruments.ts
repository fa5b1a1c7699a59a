/** Samples per second: enough for soft sounds. */
export const SAMPLE_RATE = 22050;

/** Renders one note: its pitch in hertz and its length in seconds. */
export type Instrument = (pitch: number, seconds: number) => Float32Array;

/** Adds a tone that fades away. Partials too high for the rate are left out. */
function ring(out: Float32Array, pitch: number, strength: number, fall: number, attack = 0.004): void {
  if (pitch > SAMPLE_RATE * 0.45) return;
  // Rotating a vector is much cheaper than a sine for each sample.
  const [cos, sin] = [
    Math.cos((2 * Math.PI * pitch) / SAMPLE_RATE),
    Math.sin((2 * Math.PI * pitch) / SAMPLE_RATE),
  ];
  const decay = Math.exp(-fall / SAMPLE_RATE);
  const rise = attack * SAMPLE_RATE;
  let [x, y, level] = [1, 0, strength];
  for (let i = 0; i < out.length; i++) {
    out[i] += y * level * (i < rise ? i / rise : 1);
    [x, y] = [x * cos - y * sin, x * sin + y * cos];
    level *= decay;
  }
}

/** Lets the end of a note fall to nothing, so that it never clicks. */
function soften(out: Float32Array, seconds = 0.02): Float32Array {
  const count = Math.min(out.length, Math.round(seconds * SAMPLE_RATE));
  for (let i = 0; i < count; i++) out[out.length - 1 - i] *= i / count;
  return out;
}

const silence = (seconds: number) => new Float32Array(Math.round(seconds * SAMPLE_RATE));

/** Wooden bars, as of a toy xylophone. */
export const bars: Instrument = (pitch, seconds) => {
  const out = silence(seconds);
  ring(out, pitch, 0.62, 5.5);
  ring(out, pitch * 2, 0.12, 9);
  ring(out, pitch * 3.93, 0.16, 22);
  return soften(out);
};

/** Small bells that ring for a while. */
export const bells: Instrument = (pitch, seconds) => {
  const out = silence(seconds);
  for (const [ratio, strength, fall] of [[1, 0.5, 3.6], [2.01, 0.2, 5], [3.02, 0.1, 8], [5.4, 0.06, 14]]) ring(out, pitch * ratio, strength, fall); // biome-ignore format: partials
  return soften(out, 0.08);
};

/** Soft strings that accompany the tune. */
export const strings: Instrument = (pitch, seconds) => {
  const out = silence(seconds);
  for (const [ratio, strength] of [[0.998, 0.3], [1.003, 0.3], [2, 0.1], [3, 0.04]]) ring(out, pitch * ratio, strength, 0.15, 0.6); // biome-ignore format: partials
  return soften(out, 0.9);
};

/** A soft drum, whose sound starts above its pitch and falls to it. */
export const drum: Instrument = (pitch, seconds) => {
  const out = silence(seconds);
  let phase = 0;
  for (let i = 0; i < out.length; i++) {
    const time = i / SAMPLE_RATE;
    phase += (2 * Math.PI * pitch * (1 + 1.8 * Math.exp(-time * 38))) / SAMPLE_RATE;
    out[i] = 0.9 * Math.sin(phase) * Math.exp(-time * 13) * Math.min(1, time * 700);
  }
  return soften(out);
};

/** Noise around a pitch that swells and fades like wind. */
export const wind: Instrument = (pitch, seconds) => {
  const out = silence(seconds);
  const turn = 2 * Math.sin((Math.PI * pitch) / SAMPLE_RATE);
  let [seed, low, band] = [12345, 0, 0];
  for (let i = 0; i < out.length; i++) {
    seed = (seed * 16807) % 2147483647;
    low += turn * band;
    band += turn * (seed / 1073741823.5 - 1 - low - 0.5 * band);
    out[i] = 0.5 * band * Math.sin((Math.PI * i) / out.length) ** 2;
  }
  return out;
};
