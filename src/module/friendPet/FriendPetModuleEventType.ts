import type { GetRevengeListR_FriendPet_S2C, PetMailInfo_FriendPet_S2C } from '#proxy/proto/FriendPetProto';

/** Events of `FriendPetModule`. */
export enum FriendPetModuleEventType {
  PetListUpdate = 1,
  MasterUpdate = 2,
  TimesInfoUpdate = 3,
  /** The players who can be caught, and the time at which the server chose them. */
  SelectPetListUpdate = 4,
  SelectPetListPullTimeUpdate = 5,
  EndWorkListUpdate = 6,
  PetRecordListUpdate = 7,
  /** Pets have got other work scenes. */
  PetEffectUpdate = 8,
  PetMailListUpdate = 9,
  BroadcastListUpdate = 10,
  LikeCountInfoUpdate = 11,
  GetRevengeListRResponse = 12,
  ReadPetMailRResponse = 13,
  DelPetMailRResponse = 14,
}

type Event = FriendPetModuleEventType;

export interface FriendPetEvents extends Record<Exclude<Event, 12 | 13 | 14>, []> {
  [FriendPetModuleEventType.GetRevengeListRResponse]: [
    reply: GetRevengeListR_FriendPet_S2C,
    ...args: unknown[],
  ];
  [FriendPetModuleEventType.ReadPetMailRResponse]: [mail: PetMailInfo_FriendPet_S2C | undefined];
  [FriendPetModuleEventType.DelPetMailRResponse]: [uuids: Iterable<string>];
}
