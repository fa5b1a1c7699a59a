import { PetIdentity } from '#proxy/proto/FriendProto';

export const PICTURES = 'friendPet/ui/auto/';

const tags: Partial<Record<number, string>> = {
  [PetIdentity.Master]: 'chongwu_img_bqzr',
  [PetIdentity.Pet]: 'chongwu_img_bqmc',
};

/** The picture that says what somebody is. */
export const identityTag = (identity: number): string => PICTURES + (tags[identity] ?? 'chongwu_img_bqzys');
