import { sampleBots } from '#kit/sampleBots';

/** Second-strongest bot of the server, so that the dialogs have plenty to show. */
const BOT = sampleBots.firstId + 1;

export const samples = {
  OtherPlayerDescDialog: () => [BOT],
  OtherBattleTalentDialog: () => [BOT],
  FriendMakeMoneyDialog: () => [BOT],
};
