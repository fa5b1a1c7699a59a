import type { Point } from '#engine/math/geometry';
import { BattleType } from '#proxy/proto/BattleProto';
import { type Position, PosUtils } from '#runtime/PosUtils';
import { BattleCampPosType } from './BattleClientDef';

/** Positions by key: 1 (left) or 2 (right), followed by the place in the team. */
type Places = Readonly<Record<string, readonly [x: number, y: number]>>;

export const BATTLE_ENTITY_POS: Places = {
  11: [-128, 16],
  12: [-135, -145],
  13: [-234, 99],
  14: [-278, -62],
  15: [-234, -224],
  16: [-184, -62],
  21: [113, 16],
  22: [120, -146],
  23: [218, 99],
  24: [262, -61],
  25: [214, -225],
  26: [162, -65],
};

export const BATTLE_ENTITY_POS_HANGUP: Places = {
  ...BATTLE_ENTITY_POS,
  11: [-128, 50],
  12: [-135, -150],
  13: [-278, 20],
  14: [-278, -110],
  15: [-234, -240],
  16: [-194, -52],
};

export const BATTLE_ENTITY_POS_CANYON: Places = {
  11: [-105, 50],
  12: [-105, -150],
  13: [-280, 140],
  14: [-200, -50],
  15: [-280, -260],
  16: [-190, -165],
  198: [-360, -50],
  21: [140, 170],
  22: [120, 50],
  23: [100, -50],
  24: [120, -150],
  25: [140, -270],
  26: [290, 220],
  27: [265, 70],
  28: [290, -50],
  29: [265, -170],
  210: [290, -320],
  298: [345, -50],
};

export const BATTLE_TORCH_ENTITY_POS: Places = {
  197: [-234, 170],
  199: [-234, 170],
  297: [296, 250],
  299: [296, 250],
};

/** Positions of effects that hit a whole side: near, medium and far from the centre. */
export const BATTLE_EFFECT_POS: Places = {
  11: [-128, -62],
  12: [-211, -62],
  13: [-250, -62],
  21: [113, -62],
  22: [211, -62],
  23: [250, -62],
};

export const BATTLE_MAGICAL_ENTITY_POS: Places = {
  11: [-310, -450],
  12: [-240, -450],
  13: [-170, -450],
  14: [-100, -450],
  21: [100, 450],
};

/** Coordinate of fighters that have yet to enter the field. */
export const OFF_FIELD = -1000;

/** Position of the torch while it fights alone. */
export const BATTLE_TORCH_GUIDE_POS: Readonly<Point> = { x: -170, y: -62 };

const tables: Partial<Record<BattleType, Places>> = {
  [BattleType.EBattleTypeHangUpSystem]: BATTLE_ENTITY_POS_HANGUP,
  [BattleType.EBattleTypeCanyon]: BATTLE_ENTITY_POS_CANYON,
};
const ORIGIN = [0, 0] as const;

/** The `BattleSide` of a fighter. */
export function campOf(entityId: number): number {
  return Math.floor(entityId / 1000);
}

export function placeTagOf(entityId: number): number {
  return entityId % 100 || campOf(entityId) % 100;
}

/** A fighter's position in the line-up, as a pooled point or in `out`. Unknown places are at the centre. */
export function placeOf(
  entityId: number,
  battleType: number,
  side: BattleCampPosType,
  out?: Position,
): Position {
  const key = `${side === BattleCampPosType.Left ? 1 : 2}${placeTagOf(entityId)}`;
  const isTorch = entityId % 100 === 97 || entityId % 100 === 99;
  const table = isTorch ? BATTLE_TORCH_ENTITY_POS : (tables[battleType as BattleType] ?? BATTLE_ENTITY_POS);
  const [x, y] = table[key] ?? ORIGIN;
  return PosUtils.implXYZ(x, y, 0, out);
}
