/** Random numbers. Tests and battles pass their own source: numbers from 0 up to, but not including, 1. */
export class RandomUtils {
  static random: () => number = Math.random;

  /** A whole number from one end to the other, both included. The ends may come in any order. */
  static getRandomInt(min: number, max: number, random = RandomUtils.random): number {
    const low = Math.min(min, max);
    const high = Math.max(min, max);
    // With very large numbers, the sum may round to one above the end.
    return Math.min(low + Math.floor(random() * (high - low + 1)), high);
  }

  /** A real number between the ends. */
  static getRandomNumber(min: number, max: number, random = RandomUtils.random): number {
    return min + random() * (max - min);
  }
}
