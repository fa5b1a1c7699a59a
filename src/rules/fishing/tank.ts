import { FishingBoxUpgradeLO, FishLO } from '#config/table/fishing';
import { EAttrType_Battle_Enum as Stat } from '#proxy/proto/BattleProto';
import { EColorType_Common_Enum as Color } from '#proxy/proto/CommonProto';
import { EFishType_Fishing_Enum as Size } from '#proxy/proto/FishingProto';

/** Fish coins that friends of the tank leave behind when they go home. */
const partingGifts: Readonly<Partial<Record<Color, number>>> = {
  [Color.EColorTypeOrange]: 10,
  [Color.EColorTypeRed]: 30,
  [Color.EColorTypeLegend]: 100,
};

/** What a fish brings, in fish coins. */
export function fishPrice(code: number): number {
  const row = FishLO.get(code);
  return row?.basePrice?.[0]?.[2] ?? partingGifts[(row?.color ?? 0) as Color] ?? 0;
}

/** Shares of an attribute bear its number and so much more. */
const SHARE = 500;
/** What a friend of the tank adds to the heroes, in ten-thousandths. */
const strengths: Readonly<Partial<Record<Color, number>>> = {
  [Color.EColorTypeOrange]: 5,
  [Color.EColorTypeRed]: 10,
  [Color.EColorTypeLegend]: 20,
};
const attributes: Readonly<Partial<Record<Size, Stat>>> = {
  [Size.Big]: Stat.Atk,
  [Size.Biological]: Stat.Defence,
};

/** By the attribute's number. Nothing for those who don't move in. */
export function tankGifts(code: number): Readonly<Record<number, number>> {
  const row = FishLO.get(code);
  const strength = strengths[(row?.color ?? 0) as Color];
  if (!row || row.type === Size.Rubbish || !strength) return {};
  return { [SHARE + (attributes[row.type as Size] ?? Stat.Life)]: strength };
}

/** How many fish of a type find room in a tank of this level. */
export function roomFor(type: number, level: number): number {
  return FishingBoxUpgradeLO.get(level)?.fishCfg.find(([kind]) => kind === type)?.[1] ?? 0;
}
