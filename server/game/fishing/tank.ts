import { ConstLO } from '#config/table/ConstLO';
import { FishLO } from '#config/table/fishing';
import { roomFor } from '#rules/fishing/tank';
import type { Angler, Catch } from './angler';

const colorOf = ({ code }: Catch) => FishLO.get(code)?.color ?? 0;
const typeOf = ({ code }: Catch) => FishLO.get(code)?.type ?? 0;

/** One place is always free, so that nobody is ever refused. */
const places = () => Number(ConstLO.get('FishingFishMaxNum')?.constValue) - 1;

/** Lets a fish move in. Without room the weakest goes home, perhaps the new one itself. Answers who that is. */
export function moveIn(angler: Angler, fish: Catch): Catch | undefined {
  const all = [...angler.tank, fish];
  const alike = all.filter((other) => typeOf(other) === typeOf(fish));
  const rivals =
    alike.length > roomFor(typeOf(fish), angler.tankLevel) ? alike : all.length > places() ? all : [];
  // Among equals the one who has been there longest has seen enough.
  const weakest = rivals.reduce<Catch | undefined>(
    (least, other) => (least && colorOf(least) <= colorOf(other) ? least : other),
    undefined,
  );
  angler.tank = all.filter((other) => other !== weakest);
  return weakest;
}
