/** A neighbour on the server that new players find: a friend of who has much of everything. */
const NEIGHBOUR = 1_128_001;

export const samples = {
  OtherPlayerDescDialog: () => [NEIGHBOUR],
  OtherBattleTalentDialog: () => [NEIGHBOUR],
  FriendMakeMoneyDialog: () => [NEIGHBOUR],
};
