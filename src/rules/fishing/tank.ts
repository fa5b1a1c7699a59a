import { FishingBoxUpgradeLO, FishLO } from '#config/table/fishing';
import { Attr, AttrForm } from '#proxy/proto/BattleProto';
import { ColorType } from '#proxy/proto/CommonProto';
import { FishType } from '#proxy/proto/FishingProto';
import { remember } from '../growth/remember';

/** Fish coins for letting go of a tank animal, which has no price of its own. */
const partingGifts: Readonly<Partial<Record<ColorType, number>>> = {
  [ColorType.EColorTypeOrange]: 10,
  [ColorType.EColorTypeRed]: 30,
  [ColorType.EColorTypeLegend]: 100,
};

/** What a fish sells for, in fish coins. */
export function fishPrice(code: number): number {
  const row = FishLO.get(code);
  return row?.basePrice?.[0]?.[2] ?? partingGifts[(row?.color ?? 0) as ColorType] ?? 0;
}

/** Share of an attribute that an animal in the tank adds to all heroes, in ten-thousandths. */
const strengths: Readonly<Partial<Record<ColorType, number>>> = {
  [ColorType.EColorTypeOrange]: 5,
  [ColorType.EColorTypeRed]: 10,
  [ColorType.EColorTypeLegend]: 20,
};
const attributes: Readonly<Partial<Record<FishType, Attr>>> = {
  [FishType.Big]: Attr.Atk,
  [FishType.Biological]: Attr.Defence,
};

type Gifts = Readonly<Record<number, number>>;
const giftsOf = remember(({ color, type }: FishLO): Gifts => {
  const strength = strengths[color as ColorType];
  if (type === FishType.Rubbish || !strength) return {};
  return { [AttrForm.Share + (attributes[type as FishType] ?? Attr.Life)]: strength };
});

/** Attribute shares by number; empty for fish that can't live in the tank. */
export function tankGifts(code: number): Gifts {
  const row = FishLO.get(code);
  return row ? giftsOf(row) : {};
}

const roomsAt = (level: number) => FishingBoxUpgradeLO.get(level)?.fishCfg ?? [];

/** Number of fish of a type that a tank of this level holds. */
export const roomFor = (type: number, level: number): number =>
  roomsAt(level).find(([kind]) => kind === type)?.[1] ?? 0;

/** Number of fish that a tank of this level holds. */
export const roomForAll = (level: number): number => roomsAt(level).reduce((sum, [, room]) => sum + room, 0);
