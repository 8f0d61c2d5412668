import { sampleBots } from '#kit/sampleBots';

/** Second-strongest bot of the server, so that the dialogs have plenty to show. */
const NEIGHBOUR = sampleBots.firstId + 1;

export const samples = {
  OtherPlayerDescDialog: () => [NEIGHBOUR],
  OtherBattleTalentDialog: () => [NEIGHBOUR],
  FriendMakeMoneyDialog: () => [NEIGHBOUR],
};
