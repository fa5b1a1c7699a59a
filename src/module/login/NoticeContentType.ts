/** What the notice board shows. */
export enum NoticeContentType {
  Notice = 0,
  UserProto = 1,
  PrivacyProto = 2,
  /** Both agreements in one text. */
  UserAndPrivacy = 3,
  Age16 = 4,
}
