/** The player whose name a text shows, or whose team a letter shows. */
export enum FriendPetEnum {
  MasterNameDecorateType = 1,
  PetNameDecorateType = 2,
  /** The master who has lost the pet. */
  LootNameDecorateType = 3,
  HelpNameDecorateType = 4,
}

/** Role of the reading player in a record. */
export enum RecordWatchIdentity {
  Other = 0,
  Master = 1,
  Pet = 2,
}
