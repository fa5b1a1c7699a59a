export interface Ratio {
  name: string;
  /** Medians, in microseconds for calls and milliseconds for frames. */
  ours: number;
  theirs: number;
  ratio: number;
  /** Maximum ratio. It is above 1 where a library does less than our code. */
  limit: number;
}

export function median(values: number[]): number {
  const sorted = [...values].sort((a, b) => a - b);
  return sorted[sorted.length >> 1];
}

export function ratioOf(name: string, ours: number, theirs: number, limit = 1): Ratio {
  return { name, ours, theirs, ratio: ours / theirs, limit };
}

/** Calls in one measurement: browsers' clocks are coarse. */
const BATCH = 5;
const MEASUREMENTS = 2000;
/** Measurements that only warm the engine up. */
const WARM_UP = 500;

/** Alternates the two, so that the machine's noise falls on both, and compares their medians. */
export function compare(name: string, ours: () => unknown, theirs: () => unknown): Ratio {
  const times: [number[], number[]] = [[], []];
  for (let i = 0; i < WARM_UP + MEASUREMENTS; i++) {
    [ours, theirs].forEach((call, side) => {
      const start = performance.now();
      for (let j = 0; j < BATCH; j++) call();
      const time = ((performance.now() - start) * 1000) / BATCH;
      if (i >= WARM_UP) times[side].push(time);
    });
  }
  const [a, b] = times.map(median);
  return ratioOf(name, a, b);
}
