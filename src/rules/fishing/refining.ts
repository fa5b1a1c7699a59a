import { ColorType } from '#proxy/proto/CommonProto';
import { GearAttr } from '#proxy/proto/FishingProto';
import { pickWeighted } from '../draw/pick';

/** A property that refining can give a piece of fishing gear. Each type comes in colours from green to red. */
interface Refined {
  /** Combines type and colour. */
  readonly code: number;
  readonly color: ColorType;
  readonly type: GearAttr;
  /** A whole number, or a share in ten-thousandths. */
  readonly value: number;
}

const colors = [
  ColorType.EColorTypeGreen,
  ColorType.EColorTypeBlue,
  ColorType.EColorTypePurple,
  ColorType.EColorTypeOrange,
  ColorType.EColorTypeRed,
];
const plain = [4, 6, 9, 13, 18];
const shares = [100, 150, 240, 360, 500];

const kinds: readonly (readonly [GearAttr, readonly number[]])[] = [
  [GearAttr.Lucky, plain],
  [GearAttr.Speed, plain],
  [GearAttr.Focus, plain],
  [GearAttr.Strength, plain],
  [GearAttr.Master, shares],
  [GearAttr.Efficient, shares],
];

export const refined: readonly Refined[] = kinds.flatMap(([type, values]) =>
  values.map((value, i) => ({ code: type * 10 + colors[i], color: colors[i], type, value })),
);

/** Chance of each colour in percent. */
const chances = [45, 30, 16, 7, 2];
/** Number of properties offered at once, each of another type. */
const OFFERED_PROPERTIES = 2;

/** Draws the properties that a refining offers. */
export function drawRefined(random: () => number): Refined[] {
  const left = kinds.map(([type]) => type);
  return Array.from({ length: OFFERED_PROPERTIES }, () => {
    const [type] = left.splice(Math.floor(random() * left.length), 1);
    const choice = refined.filter((each) => each.type === type);
    return pickWeighted(choice, ({ color }) => chances[colors.indexOf(color)], random());
  });
}
