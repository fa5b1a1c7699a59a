import { constNumber } from '#config/constants';
import { FishLO } from '#config/table/fishing';
import { roomFor } from '#rules/fishing/tank';
import type { Angler, Catch } from './angler';

const colorOf = ({ code }: Catch) => FishLO.get(code)?.color ?? 0;
const typeOf = ({ code }: Catch) => FishLO.get(code)?.type ?? 0;

/** The tank's size. One place below the limit, so that the client never finds it full and refuses a fish. */
const places = () => constNumber('FishingFishMaxNum') - 1;

/** Adds a fish to the tank. If it is full, the weakest one is removed, which may be the new one, and returned. */
export function moveIn(angler: Angler, fish: Catch): Catch | undefined {
  const fishes = [...angler.tank, fish];
  const alike = fishes.filter((other) => typeOf(other) === typeOf(fish));
  const rivals =
    alike.length > roomFor(typeOf(fish), angler.tankLevel) ? alike : fishes.length > places() ? fishes : [];
  // Among equals the oldest one is removed.
  const weakest = rivals.reduce<Catch | undefined>(
    (least, other) => (least && colorOf(least) <= colorOf(other) ? least : other),
    undefined,
  );
  angler.tank = fishes.filter((other) => other !== weakest);
  return weakest;
}
