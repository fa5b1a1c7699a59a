/** Whom a sentence, or the line-up in a letter, is about. */
export enum FriendPetEnum {
  MasterNameDecorateType = 1,
  PetNameDecorateType = 2,
  /** Who has lost the pet. */
  LootNameDecorateType = 3,
  HelpNameDecorateType = 4,
}

/** What the reader was in something that has happened. */
export enum RecordWatchIdentity {
  Other = 0,
  Master = 1,
  Pet = 2,
}
