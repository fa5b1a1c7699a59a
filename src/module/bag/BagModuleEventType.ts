import type { CompoundR_Bag_S2C } from '#proxy/proto/BagProto';

export enum BagModuleEventType {
  /** Something in the bag has changed; told once for all changes of a moment. */
  Update = 1,
  /** An item was used. */
  UseBagItem = 2,
  /** [the reply]: chips became something. */
  CompoundBagItem = 3,
  /** For the store of toys: some have changed. The one with the uuid is chosen, as when it has become another. */
  PiecesUpdate = 4,
}

/** What they carry. */
export interface BagEvents {
  [BagModuleEventType.Update]: [];
  [BagModuleEventType.UseBagItem]: [];
  [BagModuleEventType.CompoundBagItem]: [reply: CompoundR_Bag_S2C];
  [BagModuleEventType.PiecesUpdate]: [chosen?: string];
}
