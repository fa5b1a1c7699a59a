import type { BuffLO } from '#config/table/skills';
import {
  EAttrType_Battle_Enum as Attr,
  EBuffType_Battle_Enum as Kind,
  EBuffOverlayType_Battle_Enum as Overlay,
} from '#proxy/proto/BattleProto';

/** A state that somebody is in for some of his turns. Kinds that no rule knows are told, and do nothing. */
export interface Buff {
  readonly xId: number;
  readonly row: BuffLO;
  readonly type: Kind;
  /** The skill that gave it. */
  readonly skillId: number;
  readonly sourceId: number;
  /** Of a shield, what is left of it. */
  value: number;
  /** The turns that are still to come. */
  rounds: number;
}

/** Kinds above these raise or lower the attribute whose number is the rest. */
export const [RAISES, LOWERS] = [1000, 2000];

/** Those who can't act. */
export const holds: ReadonlySet<Kind> = new Set([Kind.Benumb, Kind.Frozen, Kind.Petrified]);

/** What works at the beginning of each turn: burning, bleeding and poison take life, and one kind gives it. */
export const harms: ReadonlySet<Kind> = new Set([Kind.Firing, Kind.SockBlood, Kind.Posioned]);

export const shields: ReadonlySet<Kind> = new Set([Kind.Shield, Kind.Shield4, Kind.Shield5, Kind.Shield8]);

/** The attribute that makes each of them rarer. */
export const resistances: Partial<Record<Kind, Attr>> = {
  [Kind.SockBlood]: Attr.SockBloodFree,
  [Kind.Firing]: Attr.FiringFree,
  [Kind.Frozen]: Attr.FrozenFree,
  [Kind.Benumb]: Attr.BenumbFree,
  [Kind.Posioned]: Attr.PosionedFree,
};

/** The buffs that give way to a new one: what is too much of the same, the oldest first. */
export function crowdedOut(buffs: readonly Buff[], row: BuffLO, skillId: number): Buff[] {
  const { overlay, layers } = row;
  const same = buffs.filter((buff) =>
    overlay === Overlay.BuffTypeNo
      ? buff.row.type === row.type
      : buff.row.id === row.id && (overlay !== Overlay.SkillIdNum || buff.skillId === skillId),
  );
  const most = overlay === Overlay.Yes || overlay === Overlay.SkillIdNum ? Math.max(1, layers) : 1;
  return same.slice(0, Math.max(0, same.length + 1 - most));
}
