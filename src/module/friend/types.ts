/** The pages of the friends' window, in the order of their tabs. */
export enum FriendViewType {
  Friend = 0,
  Can = 1,
  Pet = 2,
  Recommend = 3,
  Request = 4,
  /** Friends on the host platform. Only the host knows and draws them; the page leaves space for them. */
  WxGame = 5,
}
