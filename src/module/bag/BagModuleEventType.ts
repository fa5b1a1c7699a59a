import type { CompoundR_Bag_S2C } from '#proxy/proto/BagProto';

export enum BagModuleEventType {
  /** Items have changed. Changes shortly after one another cause one event. */
  Update = 1,
  /** Items were used, or may have been: the answer was lost. The dialogs that offer them close. */
  UseBagItem = 2,
  /** Pieces were combined. */
  CompoundBagItem = 3,
}

/** Values of each event. */
export interface BagEvents {
  [BagModuleEventType.Update]: [];
  [BagModuleEventType.UseBagItem]: [];
  [BagModuleEventType.CompoundBagItem]: [reply: CompoundR_Bag_S2C];
}
