import { BattleResTypes } from '../effect/BattleResTypes';

interface BuffRecord {
  readonly xId: number;
  readonly value: number;
  readonly type: number;
}

/** What happened to one entity, and its state afterwards. The protocol's results and those of the rules match this. */
export interface BaseRes {
  readonly entityId: number;
  /** Change of life; below 0 for damage. */
  value: number;
  /** Bits of `EffectStatus`. */
  status: number;
  life: number;
  anger: number;
  shield: number;
  buffAdd: Iterable<BuffRecord>;
  /** By `xId`. */
  buffRemove: Iterable<number>;
  /** Buffs that took effect, each with its value. */
  buffAccount: Iterable<BuffRecord>;
}

/** A base result with where it comes from. */
export interface SourcedRes extends BaseRes {
  readonly sourceId: number;
  readonly skillId: number;
  readonly effectId: number;
  readonly idxID: number;
}

/** The point that the player tapped, for results of the player's commands. */
export class BattleUserCmdResVo {
  readonly touchPos: { x: number; y: number; z: number };

  constructor({ x, y, z = 0 }: { x: number; y: number; z?: number }) {
    this.touchPos = { x, y, z };
  }
}

/** Copies each member by name, because a message has no own properties for members that are 0 or empty. */
const copyOf = ({
  entityId,
  value,
  status,
  life,
  anger,
  shield,
  buffAdd,
  buffRemove,
  buffAccount,
}: BaseRes): BaseRes => ({
  entityId,
  value,
  status,
  life,
  anger,
  shield,
  buffAdd,
  buffRemove,
  buffAccount,
});

enum Landed {
  No,
  InPart,
  Whole,
}

/** A result that the skill trees pass to the blackboard at the moment of the hit. */
export class BattleResVo {
  baseResVo: BaseRes;
  sourceId: number;
  entityId: number;
  skillId: number;
  /** 0: belongs to no effect of a skill. */
  effectId: number;
  /** Increases during the battle: a higher number is newer. */
  idxID: number;
  /** Only tells the simulation that an attack hits; its effect follows as another result. */
  isEventRes = false;
  /** Is shown without changing anything: a shot after the end of the battle. */
  isSham = false;
  resType = BattleResTypes.Normal;
  cmdVo: BattleUserCmdResVo | undefined;
  /** The result of which this is a part. */
  private whole: BattleResVo | undefined;
  private landed = Landed.No;
  private isLastPart = false;

  constructor(
    res: SourcedRes,
    public battleUUID: string,
  ) {
    this.baseResVo = res;
    this.sourceId = res.sourceId;
    this.entityId = res.entityId;
    this.skillId = res.skillId;
    this.effectId = res.effectId;
    this.idxID = res.idxID;
  }

  /** Whether the blackboard has applied the result or a part of it. */
  get isLanded(): boolean {
    return this.landed !== Landed.No;
  }

  /** Whether the blackboard has applied the whole result. */
  get isComplete(): boolean {
    return this.landed === Landed.Whole;
  }

  /** Marks the result as applied. Returns false if it, or the result that it is a part of, was applied before. */
  land(): boolean {
    if ((this.whole ?? this).landed === Landed.Whole) return false;
    this.landed = Landed.Whole;
    if (this.whole) this.whole.landed = this.isLastPart ? Landed.Whole : Landed.InPart;
    return true;
  }

  /** Allows the result to be applied again, for a replay of the battle. */
  renew(): void {
    this.landed = Landed.No;
  }

  /** Splits off the share of one of `times` hits. `left` counts the remaining ones with this; the last brings buffs. */
  part(left: number, times: number): BattleResVo {
    const part = this.clone();
    part.whole = this;
    part.isLastPart = left === 1;
    const base = part.baseResVo;
    const { value } = base;
    base.value = Math.floor(value / times);
    // A fighter that evades all hits shows this only once, at the first.
    if (!value && left < times) base.status = 0;
    if (part.isLastPart) return part;
    // Life drops in steps too, and stays above 0 until the last hit.
    base.life = Math.max(1, base.life - Math.round((value * (left - 1)) / times));
    return Object.assign(part, { baseResVo: { ...base, buffAdd: [], buffRemove: [], buffAccount: [] } });
  }

  /** An independent copy that can be applied by itself. */
  clone(): BattleResVo {
    const other = new BattleResVo(this.baseResVo as SourcedRes, this.battleUUID);
    return Object.assign(other, this, {
      baseResVo: copyOf(this.baseResVo),
      whole: undefined,
      landed: Landed.No,
      isLastPart: false,
    });
  }
}
