import { i18n } from '#runtime/i18n';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';

/** Why a feature is locked, or when it opens. */
export interface UnlockExt {
  /** The lock text that screens show; it contains the word "解锁". */
  tips?: string;
  /** The player level that unlocks it. */
  requestLevel?: number;
  viplevel?: number;
  openDt?: number;
  /** The kind of condition that isn't met. */
  lockType?: number;
  needOpen?: boolean;
}

export interface UnlockInfo {
  allow: boolean;
  /** Whether the feature opens at the player's current level. */
  isCurLevelUnlock: boolean;
  ext: UnlockExt;
}

/** Checks a condition, given its values without the kind. */
export type UnlockJudge = (values: readonly unknown[]) => {
  allow: boolean;
  isCurLevelUnlock?: boolean;
  ext?: UnlockExt;
};

/** A condition: its kind, then its values. */
export type UnlockCondition = readonly [kind: number, ...values: unknown[]];

/** Tells which features are unlocked. Stores register the functions that check the conditions. */
export class UnlockMgr extends Listener {
  static get Ins(): UnlockMgr {
    return single(UnlockMgr);
  }

  /** Injected: the condition that unlocks a feature. */
  conditionOf: (feature: number) => UnlockCondition | undefined = () => undefined;
  /** Injected: whether the feature's open period runs now. */
  isPeriodOpen: (feature: number) => boolean = () => true;
  /** Injected: shows a toast. */
  showTip: (text: string) => void = () => {};

  private readonly judges = new Map<number, { judge: UnlockJudge; cached: boolean }>();
  /** Cached positive results by condition kind and feature. Refusals may change without notice, so none is cached. */
  private readonly allowed = new Map<number, Map<number, UnlockInfo>>();

  /** With `cached`, the store must call `clearCacheByType` whenever results of this kind may change. */
  registerCondition(kind: number, judge: UnlockJudge, cached = false): void {
    this.judges.set(kind, { judge, cached });
  }

  /** Whether a feature is unlocked; true without a condition. With `showTip`, a toast tells why it is locked. */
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

  /** Like `checkPass`, with `isOpen` for whether the feature's open period runs now. */
  getOpenInfo(feature: number): UnlockInfo & { isOpen: boolean } {
    return { ...this.checkPass(feature), isOpen: this.isPeriodOpen(feature) };
  }

  /** Checks a condition directly, and copies the details of the result to `info`. */
  checkPassForInfo(condition: UnlockCondition | undefined, info?: Partial<UnlockInfo>): boolean {
    const answer = condition?.length ? this.judge(condition) : open();
    if (info) Object.assign(info, answer);
    return answer.allow;
  }

  clearCacheByType(kinds: Iterable<number>): void {
    for (const kind of kinds) this.allowed.delete(kind);
  }

  /** Called when the player leaves, because the results don't hold for another account. */
  clearCache(): void {
    this.allowed.clear();
  }

  private judge([kind, ...values]: UnlockCondition): UnlockInfo {
    const entry = this.judges.get(kind);
    if (!entry) {
      this.logWarning(`No check is registered for unlock conditions of kind ${kind}`);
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
