import { sampleBots } from '#kit/sampleBots';

/** Bot whose profile the sample dialogs show: the second-strongest of the server, which has many shops and partners. */
const BOT = sampleBots.firstId + 1;

export const sampleViewArguments = {
  OtherPlayerDescDialog: () => [BOT],
  OtherBattleTalentDialog: () => [BOT],
  FriendMakeMoneyDialog: () => [BOT],
};
