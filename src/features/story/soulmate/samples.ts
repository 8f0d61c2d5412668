import { CmdSoulmateVO } from '#protocol/net';

const LIN = 1;

export const sampleViewArguments = {
  SoulmatePlayerMainDialog: () => [LIN],
  SoulmateUnlockDialog: () => [LIN],
  OtherSoulmateDialog: () => [
    new CmdSoulmateVO({ soulmateRefId: LIN, clothingRefId: 400101, intimacy: { intimacy: 120, level: 1 } }),
  ],
};
