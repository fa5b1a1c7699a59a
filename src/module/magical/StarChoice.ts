import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { canRaiseStar } from './food';
import { MagicalModule } from './MagicalModule';
import type { Portion } from './magicalRequests';

type Magical = Magical_GameDef_S2C;

/** Units chosen to raise a star. The key of each is its record's uuid, "#" and its index in the stack. */
export type ChosenUnits = ReadonlyMap<string, Magical>;

const SEPARATOR = '#';
export const unitKey = (uuid: string, place: number): string => `${uuid}${SEPARATOR}${place}`;
const uuidOf = (key: string) => key.slice(0, key.indexOf(SEPARATOR));

/** Number of units chosen from each record, in the order of choice. */
export function portionsOf(units: ChosenUnits): Portion[] {
  const nums = new Map<string, number>();
  for (const key of units.keys()) nums.set(uuidOf(key), (nums.get(uuidOf(key)) ?? 0) + 1);
  return [...nums].map(([uuid, num]) => ({ uuid, num }));
}

export const chosenOf = (units: ChosenUnits, uuid: string): number =>
  portionsOf(units).find((portion) => portion.uuid === uuid)?.num ?? 0;

/** The units without those that the player no longer has, or that a hero wears by now. */
export function stillHeld(units: ChosenUnits, code: number): ChosenUnits {
  return new Map(
    [...units].filter(([key]) => {
      const held = MagicalModule.Ins.getMagical(uuidOf(key));
      const place = Number(key.slice(key.indexOf(SEPARATOR) + 1));
      return held !== undefined && canRaiseStar(code, held) && place < held.num;
    }),
  );
}
