import { FishingBoxUpgradeLO, FishLO } from '#config/table/fishing';
import { Attr } from '#proxy/proto/BattleProto';
import { ColorType } from '#proxy/proto/CommonProto';
import { FishType } from '#proxy/proto/FishingProto';
import { remember } from '../growth/remember';

/** Fish coins that friends of the tank leave behind when they go home. */
const partingGifts: Readonly<Partial<Record<ColorType, number>>> = {
  [ColorType.EColorTypeOrange]: 10,
  [ColorType.EColorTypeRed]: 30,
  [ColorType.EColorTypeLegend]: 100,
};

/** What a fish brings, in fish coins. */
export function fishPrice(code: number): number {
  const row = FishLO.get(code);
  return row?.basePrice?.[0]?.[2] ?? partingGifts[(row?.color ?? 0) as ColorType] ?? 0;
}

/** Shares of an attribute bear its number and so much more. */
const SHARE = 500;
/** What a friend of the tank adds to the heroes, in ten-thousandths. */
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
  return { [SHARE + (attributes[type as FishType] ?? Attr.Life)]: strength };
});

/** By the attribute's number. Nothing for those who don't move in. */
export function tankGifts(code: number): Gifts {
  const row = FishLO.get(code);
  return row ? giftsOf(row) : {};
}

const roomsAt = (level: number) => FishingBoxUpgradeLO.get(level)?.fishCfg ?? [];

/** How many fish of a type find room in a tank of this level. */
export const roomFor = (type: number, level: number): number =>
  roomsAt(level).find(([kind]) => kind === type)?.[1] ?? 0;

/** How many fish of all types do. */
export const roomForAll = (level: number): number => roomsAt(level).reduce((sum, [, room]) => sum + room, 0);
