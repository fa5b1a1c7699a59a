interface Point {
  x: number;
  y: number;
}

/** Clamps numbers, floors them for display, and calculates points on curves. */
export class Mathf {
  /** If `min` is above `max`, the result is `min`. */
  static clamp(value: number, min: number, max: number): number {
    return Math.max(Math.min(value, max), min);
  }

  /** Floors to a number of decimals. */
  static floor(value: number, decimals = 0): number {
    const scale = 10 ** decimals;
    const scaled = value * scale;
    // 1.15 × 100 is 114.99999999999999. A value as close as that to a whole number counts as the whole number.
    const whole = Math.round(scaled);
    const isWhole = Math.abs(scaled - whole) <= Math.abs(scaled) * 2 ** -50;
    return (isWhole ? whole : Math.floor(scaled)) / scale;
  }

  /** Floors to a maximum number of digits. Those before the decimal point always stay. */
  static limitFloor(value: number, digits: number): number {
    const before = String(Math.trunc(Math.abs(value))).length;
    return Mathf.floor(value, Math.max(digits - before, 0));
  }

  /** The point at `t`, from 0 to 1, on a quadratic Bézier curve. */
  static bezier(start: Point, control: Point, end: Point, t: number): Point {
    const a = (1 - t) * (1 - t);
    const b = 2 * t * (1 - t);
    const c = t * t;
    return { x: a * start.x + b * control.x + c * end.x, y: a * start.y + b * control.y + c * end.y };
  }
}
