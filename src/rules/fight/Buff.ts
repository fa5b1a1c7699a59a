import type { BuffLO } from '#config/table/skills';
import { Attr, BuffKind, BuffOverlay } from '#proxy/proto/BattleProto';

/** A temporary effect on a fighter. Kinds without a rule of their own are reported, and do nothing. */
export interface Buff {
  readonly xId: number;
  readonly row: BuffLO;
  readonly type: BuffKind;
  /** The skill that applied it. */
  readonly skillId: number;
  readonly sourceId: number;
  /** For a shield: the damage that it can still absorb. */
  value: number;
  /** Number of the fighter's turns until it ends. */
  rounds: number;
}

/** Buff kinds that raise an attribute are numbered 1000 + attribute, those that lower it 2000 + attribute. */
export const [RAISES, LOWERS] = [1000, 2000];

/** Buffs that keep a fighter from acting. */
export const stuns: ReadonlySet<BuffKind> = new Set([BuffKind.Benumb, BuffKind.Frozen, BuffKind.Petrified]);

/** Buffs that take life at the beginning of each of the fighter's turns. */
export const damagesOverTime: ReadonlySet<BuffKind> = new Set([
  BuffKind.Firing,
  BuffKind.SockBlood,
  BuffKind.Posioned,
]);

export const shields: ReadonlySet<BuffKind> = new Set([
  BuffKind.Shield,
  BuffKind.Shield4,
  BuffKind.Shield5,
  BuffKind.Shield8,
]);

/** The attribute that lowers the chance of each buff. */
export const resistances: Partial<Record<BuffKind, Attr>> = {
  [BuffKind.SockBlood]: Attr.SockBloodFree,
  [BuffKind.Firing]: Attr.FiringFree,
  [BuffKind.Frozen]: Attr.FrozenFree,
  [BuffKind.Benumb]: Attr.BenumbFree,
  [BuffKind.Posioned]: Attr.PosionedFree,
};

/** The buffs that a new one replaces: the oldest of its kind, when there are as many as its row allows. */
export function replacedBuffs(buffs: readonly Buff[], row: BuffLO, skillId: number): Buff[] {
  const { overlay, layers } = row;
  const same = buffs.filter((buff) =>
    overlay === BuffOverlay.BuffTypeNo
      ? buff.row.type === row.type
      : buff.row.id === row.id && (overlay !== BuffOverlay.SkillIdNum || buff.skillId === skillId),
  );
  const limit = overlay === BuffOverlay.Yes || overlay === BuffOverlay.SkillIdNum ? Math.max(1, layers) : 1;
  return same.slice(0, Math.max(0, same.length + 1 - limit));
}
