import type { SimpleAttrData } from '#component/attr/SimpleAttrComponent';
import type { FishEquipUpgradeLO } from '#config/table/fishing';
import { ATTR_TYPE } from '#core/constant/ClientEnum';
import type { FishEquipInfo_Fishing_S2C } from '#proxy/proto/FishingProto';
import { FishingModule } from './FishingModule';

type Gear = FishEquipInfo_Fishing_S2C;

const STRIPE = 'fishing/ui/dy_img_ditiao';

/** A level of the piece: the one that it has, or so many further. */
export function gearStep({ code, levelId }: Gear, further = 0): FishEquipUpgradeLO | undefined {
  return FishingModule.Ins.fishEquipUpgradeMap.get(code)?.get(levelId + further);
}

/** An attribute of tackle, as a line writes it. */
export const gearLine = (type: number, value: number): SimpleAttrData => {
  return { type, value, appendTxt: ':', toFixed: 2, attrType: ATTR_TYPE.Fishing };
};

/** What the pieces give together, by their levels and their refining: a line for each attribute, the first to come first. */
export function gearSums(pieces: Iterable<Gear>): SimpleAttrData[] {
  const sums = new Map<number, number>();
  const add = (type: number, value: number) => sums.set(type, (sums.get(type) ?? 0) + value);
  for (const piece of pieces) {
    for (const [type, value] of gearStep(piece)?.attr ?? []) add(type, value);
    for (const { type, value } of piece.currentAttr) add(type, value);
  }
  return Array.from(sums).map(([type, value], place) => {
    return { ...gearLine(type, value), stripe: place % 2 ? '' : STRIPE };
  });
}
