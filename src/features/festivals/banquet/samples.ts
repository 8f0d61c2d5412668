import { samplePeople } from '#kit/samplePeople';
import { CmdBanquetInfo } from '#protocol/net';

export const samples = {
  BanquetDialog: () => [
    new CmdBanquetInfo({
      index: 1,
      playerName: samplePeople.names[0],
      prestige: 5200,
      clothingRefId: [501101, 506101, 508101],
    }),
  ],
};
