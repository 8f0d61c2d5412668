// States of the game servers, and labels such as "new" or "recommended". Sent in the server list.

export enum EServerState {
  WaitOpen = 0,
  Repair = 1,
  Good = 2,
  Full = 3,
  Close = 4,
  /** Open to test accounts only. */
  Test = 5,
}

export enum EServerCommend {
  None = 0,
  Commend = 1,
}

export enum EServerStatus {
  None = 0,
  New = 3,
}
