import { RandomUtils } from '#runtime/RandomUtils';

export interface Swimmer {
  /** Position of its mouth. */
  readonly x: number;
  readonly y: number;
  readonly width: number;
  /** 1: to the right, -1: to the left. */
  readonly facing: number;
}

/** A straight stretch that a fish swims. */
export interface Leg extends Pick<Swimmer, 'x' | 'facing'> {
  readonly toX: number;
  readonly toY: number;
  readonly seconds: number;
}

const PIXELS_PER_SECOND = 80;
/** Maximum change of height on one leg. */
const MAX_RISE = 400;
/** Random places that are tried. In narrow water none may be far enough. */
const MAX_TRIES = 10;

const within = (value: number, max: number) => Math.min(Math.max(value, 0), max);

/** Chooses where a fish swims next, at least its own length away. A turn happens on the spot, before it sets off. */
export function swimLeg(
  fish: Swimmer,
  [width, height]: readonly [width: number, height: number],
  randomInt: (min: number, max: number) => number = RandomUtils.getRandomInt,
): Leg {
  const isNear = (x: number) => Math.abs(x - fish.x) < fish.width;
  let toX = randomInt(0, width);
  for (let i = 1; i < MAX_TRIES && isNear(toX); i++) toX = randomInt(0, width);
  if (isNear(toX)) toX = fish.x * 2 > width ? 0 : width;
  const toY = within(fish.y + randomInt(-MAX_RISE, MAX_RISE), height);
  const facing = toX > fish.x ? 1 : -1;
  const x = facing === fish.facing ? fish.x : fish.x + fish.width * facing;
  return { x, facing, toX, toY, seconds: Math.hypot(toX - x, toY - fish.y) / PIXELS_PER_SECOND };
}
