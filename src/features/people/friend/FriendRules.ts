// What client and server call by numbers.

export enum FriendListType {
  Friend = 1,
  /** Those whom she blocked. */
  Black = 2,
  Delete = 3,
  Recommend = 4,
  /** Those who would like to be her friends. */
  Invite = 5,
  Search = 6,
}

/** What can be done with friends, by the number that goes to the server. */
export enum eFriendDeed {
  remove = 1,
  block = 2,
  unblock = 3,
}

export enum eFriendAnswer {
  accept = 1,
  refuse = 2,
  acceptAll = 3,
  refuseAll = 4,
}
