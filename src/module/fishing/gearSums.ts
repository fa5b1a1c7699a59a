import type { SimpleAttrData } from '#component/attr/SimpleAttrComponent';
import type { Pair } from '#config/column/columns';
import { ATTR_TYPE } from '#core/constant/ClientEnum';
import type { FishEquipInfo_Fishing_S2C } from '#proxy/proto/FishingProto';
import { sumPairs } from '#rules/growth/sumPairs';
import { FishingModule } from './FishingModule';

type Gear = FishEquipInfo_Fishing_S2C;

/** Background of every other line. */
const STRIPE = 'fishing/ui/dy_img_ditiao';

/** An attribute of tackle, as data of an attribute line. */
export const gearLine = (type: number, value: number): SimpleAttrData => {
  return { type, value, appendTxt: ':', toFixed: 2, attrType: ATTR_TYPE.Fishing };
};

/** Sums of the pieces' attributes, from levels and refining, as one line for each attribute. */
export function gearSums(pieces: Iterable<Gear>): SimpleAttrData[] {
  const pairs = [...pieces].flatMap((piece) => [
    ...(FishingModule.Ins.gearStep(piece)?.attr ?? []),
    ...piece.currentAttr.map(({ type, value }): Pair => [type, value]),
  ]);
  return [...sumPairs(pairs)].map(([type, value], place) => {
    return { ...gearLine(type, value), stripe: place % 2 ? '' : STRIPE };
  });
}
