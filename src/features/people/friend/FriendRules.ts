export enum FriendListType {
  Friend = 1,
  /** Players blocked by this player. */
  Black = 2,
  Delete = 3,
  Recommend = 4,
  /** Players who have sent this player a friend application and wait for the answer. */
  Invite = 5,
  Search = 6,
}

/** Operations on friends and blocked players, for the request `FriendOpera`. */
export enum eFriendOperation {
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
