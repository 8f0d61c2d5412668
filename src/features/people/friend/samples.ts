import { samplePeople } from '#kit/samplePeople';

/** A friend of who has much of everything. */
const NEIGHBOUR = samplePeople.firstId + 1;

export const samples = {
  OtherPlayerDescDialog: () => [NEIGHBOUR],
  OtherBattleTalentDialog: () => [NEIGHBOUR],
  FriendMakeMoneyDialog: () => [NEIGHBOUR],
};
