import { FishLO } from '#config/table/fishing';
import { ColorType } from '#proxy/proto/CommonProto';
import { FishingOutcome, GearAttr } from '#proxy/proto/FishingProto';
import { pickAny, pickWeighted } from '#rules/draw/pick';
import { type Angler, type Catch, isRubbish, kindsOf, valuesOf } from './angler';

type Random = () => number;

/** Probability weights of a ground's fish, in the order of `kindsOf`, without the king. */
const weights = [24, 16, 16, 11, 10, 9, 2, 2];
/** For each ground: the king's probability weight, and the number of casts after which it bites for certain. */
const kings = [
  [1, 150],
  [0.7, 200],
  [0.5, 300],
  [0.35, 400],
  [0.25, 550],
  [0.18, 750],
  [0.12, 1000],
] as const;
/** Probability weight of catching an object instead of a fish. */
const OBJECT_WEIGHT = 8;
/** Share of these objects that are valuable. */
const TREASURE_SHARE = 0.1;
/** Factor for the weights of rare fish when shrimps are the bait. */
const SHRIMP_FACTOR = 1.5;

/** Percentage of fish that are lost, by colour from white to legend. */
const lossRates = [0, 2, 5, 10, 16, 24, 30];
/** Average seconds of a cast, by colour from white to legend. */
const castTimes = [5, 5, 6, 7, 8, 9, 10];
const MIN_CAST_TIME = 3;
/** Value of strength or focus that halves the losses. */
const HALVING_VALUE = 50;
/** Maximum number of casts until an escaped rare fish bites again. */
const MAX_COMEBACK = 5;
/** Size records are announced from this number of catches of a kind on. */
const FIRST_RECORD = 10;

export interface Cast {
  readonly result: FishingOutcome;
  readonly costTime: number;
  readonly isFree: boolean;
  /** Code of the fish or object, also if it was lost. */
  readonly code: number;
}

const colorOf = (code: number): ColorType => FishLO.get(code)?.color ?? ColorType.EColorTypeWhite;

/** Draws the fish or object of the next cast. `isSure`: it can't be lost. */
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
  const rare = (1 + luck / 100) * (angler.bait ? SHRIMP_FACTOR : 1);
  const chances = kinds.map((code, place) => {
    const weight = weights[place] ?? kingWeight;
    return [code, colorOf(code) >= ColorType.EColorTypePurple ? weight * rare : weight] as const;
  });
  const [found] = pickWeighted([...chances, [0, OBJECT_WEIGHT] as const], ([, weight]) => weight, random());
  return found ? { code: found, isSure: false } : { code: drawObject(random), isSure: true };
}

function drawObject(random: Random): number {
  const isTreasure = random() < TREASURE_SHARE;
  const things = FishLO.store
    .getValues()
    .filter(({ code, color }) => isRubbish(code) && color > ColorType.EColorTypeWhite === isTreasure);
  return pickAny(things, random()).code;
}

/** Casts once. Afterwards `angler.fish` is the catch, unless it was lost. */
export function cast(angler: Angler, now: number, random: Random): Cast {
  const values = valuesOf(angler);
  const { code, isSure } = bite(angler, values[GearAttr.Lucky] ?? 0, random);
  const color = colorOf(code);
  const share = lossRates[color - 1] / 200;
  const breaks = (share * HALVING_VALUE) / (HALVING_VALUE + (values[GearAttr.Strength] ?? 0));
  const escapes = (share * HALVING_VALUE) / (HALVING_VALUE + (values[GearAttr.Focus] ?? 0));
  const isRare = color >= ColorType.EColorTypeOrange;
  // One escaped fish is remembered at a time. Until it has come back, no other rare one escapes.
  const fate = isSure || (isRare && angler.comeback) ? 1 : random();
  const result =
    fate < breaks
      ? FishingOutcome.Break
      : fate < breaks + escapes
        ? FishingOutcome.Escape
        : FishingOutcome.Success;
  if (result === FishingOutcome.Success) angler.fish = land(angler, code, now, random);
  else if (isRare) angler.comeback = { code, casts: 1 + Math.floor(random() * MAX_COMEBACK) };
  const time = (castTimes[color - 1] + 2 * random() - 1) / (1 + (values[GearAttr.Speed] ?? 0) / 100);
  return {
    result,
    code,
    costTime: Math.max(MIN_CAST_TIME, Math.round(time)),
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
