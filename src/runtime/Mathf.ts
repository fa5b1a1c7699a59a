interface Point {
  x: number;
  y: number;
}

/** Numbers within bounds, floored for display, and on curves. */
export class Mathf {
  /** With bounds that cross, the lower one counts. */
  static clamp(value: number, min: number, max: number): number {
    return Math.max(Math.min(value, max), min);
  }

  /** Floors to so many decimals. */
  static floor(value: number, decimals = 0): number {
    const scale = 10 ** decimals;
    const scaled = value * scale;
    // 1.15 × 100 is 114.99999999999999. What misses a whole number by no more than that was meant to be one.
    const whole = Math.round(scaled);
    const isWhole = Math.abs(scaled - whole) <= Math.abs(scaled) * 2 ** -50;
    return (isWhole ? whole : Math.floor(scaled)) / scale;
  }

  /** Floors so that at most so many digits are shown; those before the point all stay. */
  static limitFloor(value: number, digits: number): number {
    const before = String(Math.trunc(Math.abs(value))).length;
    return Mathf.floor(value, Math.max(digits - before, 0));
  }

  /** The point at t, from 0 to 1, of a curve that one control point bends. */
  static bezier(start: Point, control: Point, end: Point, t: number, out: Point = { x: 0, y: 0 }): Point {
    const a = (1 - t) * (1 - t);
    const b = 2 * t * (1 - t);
    const c = t * t;
    out.x = a * start.x + b * control.x + c * end.x;
    out.y = a * start.y + b * control.y + c * end.y;
    return out;
  }
}
