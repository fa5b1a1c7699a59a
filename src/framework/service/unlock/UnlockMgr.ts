import { i18n } from '#runtime/i18n';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';

/** Why a feature is closed, or when it opens. */
export interface UnlockExt {
  /** The lock text that screens show; it contains the word "解锁". */
  tips?: string;
  /** The player level that unlocks it. */
  requestLevel?: number;
  viplevel?: number;
  openDt?: number;
  /** The kind of condition that fails. */
  lockType?: number;
  needOpen?: boolean;
}

export interface UnlockInfo {
  allow: boolean;
  /** The feature opens at the player's present level. */
  isCurLevelUnlock: boolean;
  ext: UnlockExt;
}

/** Judges the values of a condition of its kind. */
export type UnlockJudge = (values: readonly unknown[]) => {
  allow: boolean;
  isCurLevelUnlock?: boolean;
  ext?: UnlockExt;
};

/** A condition: its kind, then its values. */
export type UnlockCondition = readonly [kind: number, ...values: unknown[]];

/** Tells which features are open. The kinds of conditions are handed in by the stores that know the answers. */
export class UnlockMgr extends Listener {
  static get Ins(): UnlockMgr {
    return single(UnlockMgr);
  }

  /** Handed in: the condition of a feature, its open period, and the toast. */
  conditionOf: (feature: number) => UnlockCondition | undefined = () => undefined;
  isPeriodOpen: (feature: number) => boolean = () => true;
  showTip: (text: string) => void = () => {};

  private readonly judges = new Map<number, { judge: UnlockJudge; cached: boolean }>();
  /** Answers that allow, by kind and feature; refusals change without anybody telling. */
  private readonly allowed = new Map<number, Map<number, UnlockInfo>>();

  /** `cached`: the store calls `clearCacheByType` whenever answers of this kind may change. */
  registerCondition(kind: number, judge: UnlockJudge, cached = false): void {
    this.judges.set(kind, { judge, cached });
  }

  /** A feature without a condition is open. With `showTip` a refusal shows its own tip. */
  checkPass(feature: number, showTip = false): UnlockInfo {
    const condition = this.conditionOf(feature);
    if (!condition?.length) return open();
    const [kind] = condition;
    const known = this.allowed.get(kind)?.get(feature);
    if (known) return known;
    const info = this.judge(condition);
    if (info.allow) {
      if (this.judges.get(kind)?.cached) this.cacheOf(kind).set(feature, info);
    } else if (showTip && info.ext.tips) this.showTip(info.ext.tips);
    return info;
  }

  /** The same with `isOpen`: whether the feature's open period runs now. */
  getOpenInfo(feature: number): UnlockInfo & { isOpen: boolean } {
    return { ...this.checkPass(feature), isOpen: this.isPeriodOpen(feature) };
  }

  /** Judges a condition given directly; the answer also stands in the record, when one is given. */
  checkPassForInfo(condition: UnlockCondition | undefined, info?: Partial<UnlockInfo>): boolean {
    const answer = condition?.length ? this.judge(condition) : open();
    if (info) Object.assign(info, answer);
    return answer.allow;
  }

  clearCacheByType(kinds: Iterable<number>): void {
    for (const kind of kinds) this.allowed.delete(kind);
  }

  /** When the player leaves: the next account must not inherit the answers. */
  clearCache(): void {
    this.allowed.clear();
  }

  private judge([kind, ...values]: UnlockCondition): UnlockInfo {
    const entry = this.judges.get(kind);
    if (!entry) {
      this.logWarning(`Unlock conditions of kind ${kind} have no judge`);
      return { allow: false, isCurLevelUnlock: false, ext: { lockType: kind, tips: i18n('暂未解锁') } };
    }
    const { allow, isCurLevelUnlock = false, ext = {} } = entry.judge(values);
    return { allow, isCurLevelUnlock, ext: { lockType: kind, ...ext } };
  }

  private cacheOf(kind: number): Map<number, UnlockInfo> {
    const known = this.allowed.get(kind) ?? new Map();
    this.allowed.set(kind, known);
    return known;
  }
}

function open(): UnlockInfo {
  return { allow: true, isCurLevelUnlock: false, ext: {} };
}
