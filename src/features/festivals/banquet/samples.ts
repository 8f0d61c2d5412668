import { sampleBots } from '#kit/sampleBots';
import { CmdBanquetInfo } from '#protocol/net';

export const sampleViewArguments = {
  BanquetDialog: () => [
    new CmdBanquetInfo({
      index: 1,
      playerName: sampleBots.names[0],
      prestige: 5200,
      clothingRefId: [501101, 506101, 508101],
    }),
  ],
};
