import type { BuffLO } from '#config/table/skills';
import { Attr, BuffKind, BuffOverlay } from '#proxy/proto/BattleProto';

/** A state that somebody is in for some of his turns. Kinds that no rule knows are told, and do nothing. */
export interface Buff {
  readonly xId: number;
  readonly row: BuffLO;
  readonly type: BuffKind;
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
export const holds: ReadonlySet<BuffKind> = new Set([BuffKind.Benumb, BuffKind.Frozen, BuffKind.Petrified]);

/** What works at the beginning of each turn: burning, bleeding and poison take life, and one kind gives it. */
export const harms: ReadonlySet<BuffKind> = new Set([BuffKind.Firing, BuffKind.SockBlood, BuffKind.Posioned]);

export const shields: ReadonlySet<BuffKind> = new Set([
  BuffKind.Shield,
  BuffKind.Shield4,
  BuffKind.Shield5,
  BuffKind.Shield8,
]);

/** The attribute that makes each of them rarer. */
export const resistances: Partial<Record<BuffKind, Attr>> = {
  [BuffKind.SockBlood]: Attr.SockBloodFree,
  [BuffKind.Firing]: Attr.FiringFree,
  [BuffKind.Frozen]: Attr.FrozenFree,
  [BuffKind.Benumb]: Attr.BenumbFree,
  [BuffKind.Posioned]: Attr.PosionedFree,
};

/** The buffs that give way to a new one: what is too much of the same, the oldest first. */
export function crowdedOut(buffs: readonly Buff[], row: BuffLO, skillId: number): Buff[] {
  const { overlay, layers } = row;
  const same = buffs.filter((buff) =>
    overlay === BuffOverlay.BuffTypeNo
      ? buff.row.type === row.type
      : buff.row.id === row.id && (overlay !== BuffOverlay.SkillIdNum || buff.skillId === skillId),
  );
  const most = overlay === BuffOverlay.Yes || overlay === BuffOverlay.SkillIdNum ? Math.max(1, layers) : 1;
  return same.slice(0, Math.max(0, same.length + 1 - most));
}
