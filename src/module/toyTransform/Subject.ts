import type { SimpleAttrData } from '#component/attr/SimpleAttrComponent';
import type { Pair } from '#config/column/columns';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import type { Feature } from '#proxy/proto/CommonProto';
import type { Costs } from '#rules/growth/costs';

/** Something that can be changed, as the laboratory shows it. */
export interface Thing extends EntityRecord {
  readonly uuid: string;
  /** The player can do something with it now. */
  readonly isDue?: boolean;
}

/** How far a thing has been changed, and what the next step takes. */
export interface Treatment {
  readonly level: number;
  readonly top: number;
  /** What it gives now, and what the next step makes of it. */
  readonly gifts: readonly SimpleAttrData[];
  /** Nothing once there is no further step. */
  readonly action?: string;
  readonly costs?: Costs;
  /** Others of its kind that the step takes: those that would go, and how many it needs. */
  readonly offering?: { readonly things: readonly Thing[]; readonly need: number };
  /** What else is to be said. */
  readonly note?: string;
  /** The step isn't due yet. */
  readonly isClosed?: boolean;
}

/** A kind of things that the laboratory changes. */
export interface Subject {
  readonly tab: string;
  /** Of the tab's red dot. */
  readonly notice: number;
  readonly help: Feature;
  /** What is missing while there is none, and how to get it. */
  readonly empty: readonly [words: string, hint: string];
  isOpen(): boolean;
  things(): Thing[];
  treat(uuid: string): Treatment | undefined;
  act(uuid: string, treatment: Treatment): void;
}

const sums = (pairs: readonly Pair[]) => {
  const byType = new Map<number, number>();
  for (const [type, value] of pairs) byType.set(type, (byType.get(type) ?? 0) + value);
  return byType;
};

/** What the next step changes. Without one all that there is. */
export function giftRows(now: readonly Pair[], next?: readonly Pair[]): SimpleAttrData[] {
  const before = sums(now);
  const look = { valuePrefix: '+', toFixed: 2 };
  if (!next) return [...before].map(([type, value]) => ({ type, value, ...look }));
  return [...sums(next)].flatMap(([type, nextValue]) => {
    const value = before.get(type) ?? 0;
    return nextValue === value ? [] : { type, value, nextValue, arrow: 'kit/arrow_next', ...look };
  });
}
