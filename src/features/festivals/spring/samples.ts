/*
 * Supplies opening arguments for the spring dialogs. Each entry is a function, so the festival
 * record is read when the entry is called, not when the module loads; by then a record with at
 * least one red packet and one rain must exist.
 */
import { sampleBots } from '#kit/sampleBots';
import { CmdClothingInfoVO, CmdLookVO, CmdSpringFestivalRedPackRainBigRewardBC } from '#protocol/net';
import { SpringProxy } from './SpringProxy';

const [WORD] = [212531];
const pack = () => SpringProxy.re.records.get()!.redPacks[0]!;
const rain = () => SpringProxy.re.records.get()!.rains[0]!;
const [playerName = ''] = sampleBots.names;

export const sampleViewArguments = {
  RedPackGetDialog: pack,
  RedPackOpenDialog: pack,
  RedPackRainDialog: rain,
  // Returns no arguments: the dialog reads the winner from `SpringProxy.re.msg`.
  RedPackAwardDialog: () => {
    const look = Object.assign(new CmdLookVO(), { clothingRefId: [501101, 502101, 506101, 508101, 511101] });
    const favorite = Object.assign(new CmdClothingInfoVO(), { look });
    const news = { playerName, serverId: 128, favorite };
    SpringProxy.re.msg = Object.assign(new CmdSpringFestivalRedPackRainBigRewardBC(), news);
  },
  ScrollsWordDialog: () => [WORD, false],
  'ScrollsWordDialog:give': () => [WORD, true],
};
