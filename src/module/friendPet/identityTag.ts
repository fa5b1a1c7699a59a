import { FriendPetIdentity_Friend_Enum as Identity } from '#proxy/proto/FriendProto';

export const PICTURES = 'friendPet/ui/auto/';

const tags: Partial<Record<number, string>> = {
  [Identity.Master]: 'chongwu_img_bqzr',
  [Identity.Pet]: 'chongwu_img_bqmc',
};

/** The picture that says what somebody is. */
export const identityTag = (identity: number): string => PICTURES + (tags[identity] ?? 'chongwu_img_bqzys');
