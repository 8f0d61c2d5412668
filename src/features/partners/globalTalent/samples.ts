import { CmdGlobalTalentVO } from '#protocol/net';

const PAINTER = 106;

const friend = (): CmdGlobalTalentVO =>
  new CmdGlobalTalentVO({
    refId: PAINTER,
    levelVO: { level: 3, intimacy: 420 },
    giftVO: { giftCount: 2, buyGiftCount: 0 },
    focus: true,
    rewardLevels: [2],
  });

export const sampleViewArguments = {
  GlobalTalentCityView: () => 1,
  GlobalTalentGiveGiftDialog: () => [PAINTER],
  GlobalTalentGiveDialog: () => [PAINTER],
  GlobalTalentChatDialog: () => [PAINTER],
  GlobalTalentIntimacyUpgradeDialog: () => [friend()],
};
