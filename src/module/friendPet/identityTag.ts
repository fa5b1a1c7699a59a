import { PetIdentity } from '#proxy/proto/FriendProto';

export const PICTURE_FOLDER = 'friendPet/ui/auto/';

const tags: Partial<Record<number, string>> = {
  [PetIdentity.Master]: 'chongwu_img_bqzr',
  [PetIdentity.Pet]: 'chongwu_img_bqmc',
};

/** Path of the picture that marks a player as master, pet or free. */
export const identityTag = (identity: number): string =>
  PICTURE_FOLDER + (tags[identity] ?? 'chongwu_img_bqzys');
