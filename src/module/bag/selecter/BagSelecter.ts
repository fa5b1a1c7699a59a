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

/** What can be done with a thing now. */
export interface BagAction {
  readonly words: string;
  /** Gold, unless it says otherwise. */
  readonly color?: BTN_COLOR;
  readonly run: () => void;
}

/** What a tab of the bag lists, in which order, and what can be done there. It keeps nothing: the stores know. */
export interface BagSelecter<Thing extends BaseEntityDataLoader = BaseEntityDataLoader> {
  readonly desc: string;
  readonly icon: string;
  readonly notice?: number;
  getAllInfo(): Iterable<Thing>;
  /** Those with higher numbers come first; a later one decides between equals. */
  rank(thing: Thing): readonly number[];
  /** Nothing where the thing is only kept. */
  actionFor(thing: Thing): BagAction | undefined;
  /** In place of its own description. */
  describe?(thing: Thing): string;
  /** Something good can be done with it at once: it gets a dot. */
  isReady?(thing: Thing): boolean;
}
