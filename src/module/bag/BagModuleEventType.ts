import type { CompoundR_Bag_S2C } from '#proxy/proto/BagProto';

export enum BagModuleEventType {
  /** Something in the bag has changed; told once for all changes of a moment. */
  Update = 1,
  /** An item was used. */
  UseBagItem = 2,
  /** [the reply]: chips became something. */
  CompoundBagItem = 3,
  /** [{ index, isSelect }]: a choice of a box is ticked, or no longer. */
  BagItemUseCheck = 4,
}

/** What they carry. */
export interface BagEvents {
  [BagModuleEventType.Update]: [];
  [BagModuleEventType.UseBagItem]: [];
  [BagModuleEventType.CompoundBagItem]: [reply: CompoundR_Bag_S2C];
  [BagModuleEventType.BagItemUseCheck]: [choice: { index: number; isSelect: boolean }];
}
