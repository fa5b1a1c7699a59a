/** Hashes a number: each of its bits changes all others. */
function mix(value: number): number {
  let bits = value | 0;
  bits = Math.imul(bits ^ (bits >>> 16), 0x85ebca6b);
  bits = Math.imul(bits ^ (bits >>> 13), 0xc2b2ae35);
  return bits ^ (bits >>> 16);
}

const STEP = 0x9e3779b9;

/** Random numbers of a fight. Each result has its own sequence, so it doesn't matter what was drawn before, or when. */
export class Luck {
  private state = 0;

  constructor(private readonly seed: number) {}

  /** Begins the sequence of the result with this number. */
  turnTo(resultId: number): this {
    this.state = mix(mix(this.seed) + Math.imul(resultId, STEP));
    return this;
  }

  /** From 0 up to, but not including, 1. */
  next(): number {
    this.state = (this.state + STEP) | 0;
    return (mix(this.state) >>> 0) / 2 ** 32;
  }
}

/** The random seed of the fight with this id. */
export function seedOf(uuid: string): number {
  let hash = 0x811c9dc5;
  for (let i = 0; i < uuid.length; i++) hash = Math.imul(hash ^ uuid.charCodeAt(i), 0x01000193);
  return hash >>> 0;
}
