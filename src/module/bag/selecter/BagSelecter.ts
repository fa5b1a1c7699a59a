import type { BTN_COLOR } from '#core/constant/ClientEnum';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';

/** The tabs of the bag, in their order. */
export enum BAG_ITEM_TYPE {
  GIFTBAG = 0,
  ITEM = 1,
  CHIP = 2,
  /** Toys. */
  ARTIFACT = 3,
  RUNE = 4,
  MAGICAL = 5,
}

/** Button that does something with the chosen thing. */
export interface BagAction {
  readonly words: string;
  /** Default: gold. */
  readonly color?: BTN_COLOR;
  readonly run: () => void;
}

/** Rules of a tab of the bag: its things, their order, and what can be done with them. It has no state. */
export interface BagSelecter<Thing extends BaseEntityDataLoader = BaseEntityDataLoader> {
  readonly desc: string;
  readonly icon: string;
  readonly notice?: number;
  getAllInfo(): Iterable<Thing>;
  /** Sort keys: higher numbers come first, and later keys decide between equal ones. */
  rank(thing: Thing): readonly number[];
  /** Undefined if nothing can be done with the thing. */
  actionFor(thing: Thing): BagAction | undefined;
  /** Description that replaces the thing's own. */
  describe?(thing: Thing): string;
  /** Whether the thing can be used at once, and so gets a red dot. */
  isReady?(thing: Thing): boolean;
}
