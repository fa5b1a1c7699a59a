/**
 * Numbers the states of a friendship, the gifts between friends and the life of a friend's pet.
 * Most of the enums are exported again under a shorter name for the same object.
 */
export enum EFriendType_Friend_Enum {
  EFriendTypeStranger = 0,
  EFriendTypeApply = 1,
  EFriendTypeNormal = 2,
  EFriendTypeRelieve = 3,
  EFriendTypeBlack = 4,
}
export { EFriendType_Friend_Enum as FriendType };

export enum FriendGoodsType_Friend_Enum {
  Zero = 0,
  FriendPetBall = 1,
}

/** The action on gifts. */
export enum FriendGoodsOperationType_Friend_Enum {
  Zero = 0,
  GetOperation = 1,
  GiveOperation = 2,
  /**
   * This equals 1 | 2, but the quick variant is 4 and shares no bit with either, so compare whole
   * values and do not mask them.
   */
  GetAndGiveOperation = 3,
  QuickGetAndGiveOperation = 4,
}
export { FriendGoodsOperationType_Friend_Enum as FriendGoodsOperation };

export enum FriendRewardGiveType_Friend_Enum {
  Heart = 0,
  PetFood = 1,
}
export { FriendRewardGiveType_Friend_Enum as FriendGiftType };

/** The event that a pet's record is about. */
export enum FriendPetRecordType_Friend_Enum {
  Interact = 1,
  CatchPet1 = 2,
  CatchPet2 = 3,
  CatchPet3 = 4,
  AskHelp = 5,
  Rebel = 6,
  Release = 7,
}
export { FriendPetRecordType_Friend_Enum as PetRecordType };

export enum FriendPetIdentity_Friend_Enum {
  Tourist = 0,
  Master = 1,
  Pet = 2,
}
export { FriendPetIdentity_Friend_Enum as PetIdentity };

export enum FriendPetWorkEndReason_Friend_Enum {
  WorkEnd = 0,
  Rob = 1,
  Rebal = 2,
  AskHelp = 3,
  Release = 4,
}
export { FriendPetWorkEndReason_Friend_Enum as PetWorkEnd };

/**
 * Numbered apart from the pet records and work-end reasons: 3 is `Rebel` here, `CatchPet2` in a
 * record and `AskHelp` as a work-end reason.
 */
export enum FriendPetMailType_Friend_Enum {
  CatchPet1 = 1,
  CatchPet2 = 2,
  Rebel = 3,
  Release = 4,
}
export { FriendPetMailType_Friend_Enum as PetMailType };

export enum FriendPetMailStatus_Friend_Enum {
  Unread = 1,
  Read = 2,
}
export { FriendPetMailStatus_Friend_Enum as PetMailStatus };
