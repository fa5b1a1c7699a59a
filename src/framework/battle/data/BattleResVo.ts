import { BattleResTypes } from '../effect/BattleResTypes';

interface BuffRecord {
  readonly xId: number;
  readonly value: number;
  readonly type: number;
}

/** What happened to one entity, and how it stands afterwards. The protocol's results and those of the rules are such. */
export interface BaseRes {
  readonly entityId: number;
  /** Below 0: damage. */
  value: number;
  /** Bits of `EffectStatus`. */
  status: number;
  life: number;
  anger: number;
  shield: number;
  buffAdd: Iterable<BuffRecord>;
  /** By `xId`. */
  buffRemove: Iterable<number>;
  /** Buffs that worked, each with what it did. */
  buffAccount: Iterable<BuffRecord>;
}

/** A base result with where it comes from. */
export interface SourcedRes extends BaseRes {
  readonly sourceId: number;
  readonly skillId: number;
  readonly effectId: number;
  readonly idxID: number;
}

/** Where the player's finger came down, for the results of his commands. */
export class BattleUserCmdResVo {
  readonly touchPos: { x: number; y: number; z: number };

  constructor({ x, y, z = 0 }: { x: number; y: number; z?: number }) {
    this.touchPos = { x, y, z };
  }
}

/** Member by member: a message doesn't hold what is 0 or empty. */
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

/** A result on its way through the battle's trees to the blackboard. */
export class BattleResVo {
  baseResVo: BaseRes;
  sourceId: number;
  entityId: number;
  skillId: number;
  /** 0: belongs to no effect of a skill. */
  effectId: number;
  /** Rises over the battle: what is higher is newer. */
  idxID: number;
  /** Only tells the simulation that something lands; what that does comes back as another result. */
  isEventRes = false;
  /** Changes nothing: a shot after the end. */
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

  /** Whether the blackboard has had it, or a part of it. */
  get isLanded(): boolean {
    return this.landed !== Landed.No;
  }

  /** Whether the blackboard has had all of it. */
  get isComplete(): boolean {
    return this.landed === Landed.Whole;
  }

  /** Called by the blackboard. Answers whether it may: nothing lands twice, nor does a part after the whole. */
  land(): boolean {
    if ((this.whole ?? this).landed === Landed.Whole) return false;
    this.landed = Landed.Whole;
    if (this.whole) this.whole.landed = this.isLastPart ? Landed.Whole : Landed.InPart;
    return true;
  }

  /** The battle is played once more. */
  renew(): void {
    this.landed = Landed.No;
  }

  /** Its part in one of several hits: `left` of them are still to come, this one included. Buffs come with the last. */
  part(left: number, times: number): BattleResVo {
    const part = this.clone();
    part.whole = this;
    part.isLastPart = left === 1;
    const base = part.baseResVo;
    const { value } = base;
    base.value = Math.floor(value / times);
    // Who evades all of them hops aside once.
    if (!value && left < times) base.status = 0;
    if (part.isLastPart) return part;
    // Life goes in steps as well, and nobody falls before the last blow.
    base.life = Math.max(1, base.life - Math.round((value * (left - 1)) / times));
    return Object.assign(part, { baseResVo: { ...base, buffAdd: [], buffRemove: [], buffAccount: [] } });
  }

  /** Another result that does the same: changing its numbers leaves this one as it is. */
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
