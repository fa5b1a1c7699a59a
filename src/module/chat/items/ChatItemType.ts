/** The kinds of cells in a chat list. */
export enum ChatItemType {
  Other = 1,
  Self = 2,
  System = 3,
  Time = 4,
}
