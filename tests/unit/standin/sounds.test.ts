import { expect, it } from 'vitest';
import { soundFor } from '#assets/standin/sound/soundFor';
import { blows } from '#assets/standin/sound/sounds';
import { AudioConfig, PondSound } from '#extension/audio/AudioConfig';

/** Length in seconds, loudest sample (1 is the limit), and the last one. */
function listen(file: ArrayBuffer) {
  const [rate] = new Uint32Array(file.slice(24, 28));
  const samples = new Int16Array(file, 44);
  const peak = samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0) / 32767;
  return { seconds: samples.length / rate, peak, last: Math.abs(samples[samples.length - 1]) / 32767 };
}

it('the sounds of the interface and the pond are all different, short, clean and not too loud', async () => {
  const files = await Promise.all(
    Object.values({ ...AudioConfig, ...PondSound }).map((name) =>
      soundFor(`resources/audio/sound/common/${name}`),
    ),
  );
  for (const file of files) {
    const { seconds, peak, last } = listen(file);
    expect([seconds < 2, peak > 0.2, peak < 0.9, last < 0.01]).toEqual([true, true, true, true]);
  }
  expect(new Set(files.map((file) => new Int16Array(file, 44).join())).size).toBe(files.length);
});

it('the sounds of a fight are all different, short, clean, and loud enough on the speakers of phones', async () => {
  const files = await Promise.all(Object.keys(blows).map((name) => soundFor(name)));
  for (const file of files) {
    const { seconds, peak, last } = listen(file);
    expect([seconds < 0.7, peak < 0.9, last < 0.01]).toEqual([true, true, true]);
    // Small speakers play little below 350 Hz, so a high-pass filter removes it.
    const samples = new Int16Array(file, 44);
    const keep = 1 / (1 + (2 * Math.PI * 350) / 22050);
    let [before, high, loudest] = [0, 0, 0];
    for (const sample of samples) {
      high = keep * (high + sample / 32767 - before);
      before = sample / 32767;
      loudest = Math.max(loudest, Math.abs(high));
    }
    expect(loudest).toBeGreaterThan(0.05);
  }
  expect(new Set(files.map((file) => new Int16Array(file, 44).join())).size).toBe(files.length);
});

it('the music is quiet, and its end leads to its beginning', async () => {
  const file = await soundFor('resources/audio/bgm/bgm');
  const { seconds, peak } = listen(file);
  expect([seconds > 20, seconds < 40, peak < 0.5]).toEqual([true, true, true]);
  const samples = new Int16Array(file, 44);
  expect(Math.abs(samples[0] - samples[samples.length - 1]) / 32767).toBeLessThan(0.03);
});
