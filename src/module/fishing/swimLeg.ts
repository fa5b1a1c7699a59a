import { RandomUtils } from '#runtime/RandomUtils';

export interface Swimmer {
  /** Where its mouth is. */
  readonly x: number;
  readonly y: number;
  readonly width: number;
  /** 1: to the right, -1: to the left. */
  readonly facing: number;
}

export interface Leg extends Pick<Swimmer, 'x' | 'facing'> {
  readonly toX: number;
  readonly toY: number;
  readonly seconds: number;
}

const SPEED = 80;
/** It rises or sinks by so much at most. */
const DRIFT = 400;
/** In narrow water no place may be far enough. */
const MOST_TRIES = 10;

const within = (value: number, most: number) => Math.min(Math.max(value, 0), most);

/** Where a fish swims next: at least its own length away. Who turns does so on the spot. */
export function swimLeg(
  fish: Swimmer,
  [width, height]: readonly [width: number, height: number],
  randomInt: (min: number, max: number) => number = RandomUtils.getRandomInt,
): Leg {
  const isNear = (x: number) => Math.abs(x - fish.x) < fish.width;
  let toX = randomInt(0, width);
  for (let i = 1; i < MOST_TRIES && isNear(toX); i++) toX = randomInt(0, width);
  if (isNear(toX)) toX = fish.x * 2 > width ? 0 : width;
  const toY = within(fish.y + randomInt(-DRIFT, DRIFT), height);
  const facing = toX > fish.x ? 1 : -1;
  const x = facing === fish.facing ? fish.x : fish.x + fish.width * facing;
  return { x, facing, toX, toY, seconds: Math.hypot(toX - x, toY - fish.y) / SPEED };
}
