import type { SimpleAttrData } from '#component/attr/SimpleAttrComponent';
import type { Pair } from '#config/column/columns';
import type { RequestGate } from '#extension/socket/RequestGate';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import type { Feature } from '#proxy/proto/CommonProto';
import type { Costs } from '#rules/growth/costs';
import { sumPairs } from '#rules/growth/sumPairs';

/** An artifact, toy or hero that can be improved in the laboratory. */
export interface Thing extends EntityRecord {
  readonly uuid: string;
  /** Whether the player can improve it now, or choose a talent. */
  readonly isDue?: boolean;
}

/** Progress of a thing's improvement, and its next step. */
export interface Treatment {
  readonly level: number;
  /** The highest level. */
  readonly top: number;
  /** Attributes now and after the next step. */
  readonly attributes: readonly SimpleAttrData[];
  /** Source text of the button; undefined after the last step. */
  readonly action?: string;
  readonly costs?: Costs;
  /** Other things that the step consumes: the selected ones, and the number needed. */
  readonly offering?: { readonly things: readonly Thing[]; readonly need: number };
  /** Further text for the player. */
  readonly note?: string;
  /** Whether the step isn't possible yet, regardless of its price. */
  readonly isClosed?: boolean;
  /** For levels, which players buy with quick taps: the gate at which a tap waits for the pending request. */
  readonly gate?: RequestGate;
}

/** A kind of things that the laboratory improves. Each has a tab. */
export interface Subject {
  readonly tab: string;
  /** Number of the tab's red dot. */
  readonly notice: number;
  readonly help: Feature;
  /** Texts for an empty list: what is missing, and how to get it. */
  readonly empty: readonly [words: string, hint: string];
  isOpen(): boolean;
  things(): Thing[];
  treatmentOf(uuid: string): Treatment | undefined;
  act(uuid: string, treatment: Treatment): void;
}

/** Rows with the attributes that the next step changes; without a next step, with all attributes. */
export function attributeRows(now: readonly Pair[], next?: readonly Pair[]): SimpleAttrData[] {
  const before = sumPairs(now);
  const look = { valuePrefix: '+', toFixed: 2 };
  if (!next) return [...before].map(([type, value]) => ({ type, value, ...look }));
  return [...sumPairs(next)].flatMap(([type, nextValue]) => {
    const value = before.get(type) ?? 0;
    return nextValue === value ? [] : { type, value, nextValue, arrow: 'kit/arrow_next', ...look };
  });
}
