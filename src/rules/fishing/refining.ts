import { ColorType } from '#proxy/proto/CommonProto';
import { GearAttr } from '#proxy/proto/FishingProto';
import { pickWeighted } from '../draw/pick';

/** What a refining can bring, each in colours from green to red. Shares are kept in ten-thousandths. */
export interface Refined {
  /** Tells kind and colour. */
  readonly code: number;
  readonly color: ColorType;
  readonly type: GearAttr;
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

/** How many of a hundred have each colour. */
const chances = [45, 30, 16, 7, 2];
/** So many come at once, each of another kind. */
const AT_ONCE = 2;

/** What a refining offers. */
export function drawRefined(random: () => number): Refined[] {
  const left = kinds.map(([type]) => type);
  return Array.from({ length: AT_ONCE }, () => {
    const [type] = left.splice(Math.floor(random() * left.length), 1);
    const choice = refined.filter((each) => each.type === type);
    return pickWeighted(choice, ({ color }) => chances[colors.indexOf(color)], random());
  });
}
