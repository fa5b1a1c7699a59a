import { FishLO } from '#config/table/fishing';
import { ColorType } from '#proxy/proto/CommonProto';
import { FishingOutcome, GearAttr } from '#proxy/proto/FishingProto';
import { pickAny, pickWeighted } from '#rules/draw/pick';
import { type Angler, type Catch, isRubbish, kindsOf, valuesOf } from './angler';

type Random = () => number;

/** How often the kinds of a ground bite, in their order. The king differs. */
const weights = [24, 16, 16, 11, 10, 9, 2, 2];
/** By ground: how often he bites, and after how many casts he comes for certain. */
const kings = [
  [1, 150],
  [0.7, 200],
  [0.5, 300],
  [0.35, 400],
  [0.25, 550],
  [0.18, 750],
  [0.12, 1000],
] as const;
/** What floats about, and the part of it that is worth something. */
const [ODDMENTS, TREASURES] = [8, 0.1];
/** How much more of the rare kinds shrimps bring. */
const SHRIMP = 1.5;

// From white to legend: percent that get lost, and seconds that a cast takes.
const lost = [0, 2, 5, 10, 16, 24, 30];
const seconds = [5, 5, 6, 7, 8, 9, 10];
const SHORTEST = 3;
/** Values of strength and focus that halve the losses. */
const HALF = 50;
/** Casts within which a rare one bites again. */
const COMEBACK = 5;
/** Of common kinds not each new fish is worth a word. */
const FIRST_RECORD = 10;

export interface Cast {
  readonly result: FishingOutcome;
  readonly costTime: number;
  readonly isFree: boolean;
  /** What it was, also when it is gone. */
  readonly code: number;
}

const colorOf = (code: number): ColorType => FishLO.get(code)?.color ?? ColorType.EColorTypeWhite;

/** What bites now. `isSure`: it holds. */
function bite(angler: Angler, luck: number, random: Random): { code: number; isSure: boolean } {
  const kinds = kindsOf(angler.ground);
  const [kingWeight, patience] = kings[angler.ground - 1];
  const king = kinds[kinds.length - 1];
  angler.waits[angler.ground] = (angler.waits[angler.ground] ?? 0) + 1;
  const { comeback } = angler;
  if (comeback && --comeback.casts <= 0) {
    angler.comeback = undefined;
    return { code: comeback.code, isSure: true };
  }
  if (angler.waits[angler.ground] >= patience) return { code: king, isSure: true };
  const rare = (1 + luck / 100) * (angler.bait ? SHRIMP : 1);
  const chances = kinds.map((code, place) => {
    const weight = weights[place] ?? kingWeight;
    return [code, colorOf(code) >= ColorType.EColorTypePurple ? weight * rare : weight] as const;
  });
  const [found] = pickWeighted([...chances, [0, ODDMENTS] as const], ([, weight]) => weight, random());
  return found ? { code: found, isSure: false } : { code: find(random), isSure: true };
}

function find(random: Random): number {
  const isTreasure = random() < TREASURES;
  const things = FishLO.store
    .getValues()
    .filter(({ code, color }) => isRubbish(code) && color > ColorType.EColorTypeWhite === isTreasure);
  return pickAny(things, random()).code;
}

/** Casts once: whatever it is, the angler then holds it, or it is gone. */
export function cast(angler: Angler, now: number, random: Random): Cast {
  const values = valuesOf(angler);
  const { code, isSure } = bite(angler, values[GearAttr.Lucky] ?? 0, random);
  const color = colorOf(code);
  const share = lost[color - 1] / 200;
  const breaks = (share * HALF) / (HALF + (values[GearAttr.Strength] ?? 0));
  const escapes = (share * HALF) / (HALF + (values[GearAttr.Focus] ?? 0));
  const fate = isSure ? 1 : random();
  const result =
    fate < breaks
      ? FishingOutcome.Break
      : fate < breaks + escapes
        ? FishingOutcome.Escape
        : FishingOutcome.Success;
  if (result === FishingOutcome.Success) angler.fish = land(angler, code, now, random);
  else if (color >= ColorType.EColorTypeOrange)
    angler.comeback = { code, casts: 1 + Math.floor(random() * COMEBACK) };
  const time = (seconds[color - 1] + 2 * random() - 1) / (1 + (values[GearAttr.Speed] ?? 0) / 100);
  return {
    result,
    code,
    costTime: Math.max(SHORTEST, Math.round(time)),
    isFree: random() < (values[GearAttr.Efficient] ?? 0) / 10_000,
  };
}

function land(angler: Angler, code: number, now: number, random: Random): Catch {
  const [least = 0, most = 0] = (FishLO.get(code)?.sizeRage ?? []) as readonly number[];
  const size = Math.round(least + ((most - least) * (random() + random() + random())) / 3);
  const { num, maxSize } = angler.history[code] ?? { num: 0, maxSize: 0 };
  if (code === kindsOf(angler.ground).at(-1)) angler.waits[angler.ground] = 0;
  return {
    uuid: `f${now}_${Math.floor(random() * 1e9)}`,
    code,
    size,
    dt: now,
    isNewSize: num + 1 >= FIRST_RECORD && size > maxSize,
    isNewHandBook: !num && !isRubbish(code),
  };
}
