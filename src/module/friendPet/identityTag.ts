import { PetIdentity } from '#proxy/proto/FriendProto';

const tags: Partial<Record<number, string>> = {
  [PetIdentity.Master]: 'chongwu_img_bqzr',
  [PetIdentity.Pet]: 'chongwu_img_bqmc',
};

/** Path of the picture that marks a player as master, pet or free. */
export const identityTag = (identity: number): string =>
  `friendPet/ui/auto/${tags[identity] ?? 'chongwu_img_bqzys'}`;
