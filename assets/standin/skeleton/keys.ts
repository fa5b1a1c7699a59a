/** A keyframe of a motion: its time in seconds, then its values. */
export type Moment = readonly [time: number, ...values: number[]];

type Key = { time: number; curve?: number[] } & Record<string, number | number[] | undefined>;

/** Keys with smooth curves between them, or with straight lines if `isSteady`. */
function flowing(fields: readonly string[], moments: readonly Moment[], isSteady = false): Key[] {
  return moments.map(([time, ...values], i) => {
    const key: Key = { time };
    for (const [k, field] of fields.entries()) key[field] = values[k];
    const next = moments[i + 1];
    if (!next || isSteady) return key;
    const [near, far] = [0.37, 0.63].map((part) => time + (next[0] - time) * part);
    key.curve = fields.flatMap((_, k) => [near, values[k], far, next[k + 1]]);
    return key;
  });
}

export const move = (...moments: Moment[]) => ({ translate: flowing(['x', 'y'], moments) });
export const stretch = (...moments: Moment[]) => ({ scale: flowing(['x', 'y'], moments) });
export const turn = (...moments: Moment[]) => ({ rotate: flowing(['value'], moments) });
/** Turns at an even pace. */
export const spin = (seconds: number, degrees: number) => ({
  rotate: flowing(['value'], [[0, 0], [seconds, degrees]], true), // biome-ignore format: from and to
});
export const fade = (...moments: Moment[]) => ({ alpha: flowing(['value'], moments) });

/** Alpha of hidden parts. At 0 the renderer would drop them and rebuild its draw list. */
const HIDDEN_ALPHA = 0.004;
/** Fades parts that come and go often. */
export const fadeOften = (...moments: readonly (readonly [time: number, alpha: number])[]) =>
  fade(...moments.map(([time, alpha]): Moment => [time, Math.max(alpha, HIDDEN_ALPHA)]));

/** Degrees from one ray of light to the next. Turned by this angle, the rays look the same. */
export const RAY_ANGLE = 22.5;
/** A title grows from small to slightly too large, then settles. */
export const pop = stretch([0, 0.3, 0.3], [0.18, 1.16, 1.16], [0.28, 0.96, 0.96], [0.36, 1, 1]);
/** Seconds until a title has appeared. Screens wait for the end of this motion. */
export const TITLE_TIME = 0.45;
