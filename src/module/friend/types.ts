/** The pages of the friends' window, in the order of their tabs. */
export enum FriendViewType {
  Friend = 0,
  Can = 1,
  Pet = 2,
  Recommend = 3,
  Request = 4,
  /** The host's own friends. */
  WxGame = 5,
}
