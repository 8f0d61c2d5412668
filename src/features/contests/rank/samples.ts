import { Day } from '#framework/constants';
import { TimerUtils } from '#framework/util/TimerUtils';
import { sampleBots } from '#kit/sampleBots';
import {
  CmdLookVO,
  CmdRankDailyRewardShowInfo,
  CmdRankType,
  CmdRankVehicleInfo,
  CmdRemoteFunction,
} from '#protocol/net';
import { ERankClassifyType } from './RankRules';
import { RemoteProxy } from './RemoteProxy';

export const sampleViewArguments = {
  async InvestServerList() {
    await RemoteProxy.re.sendServerGroup(CmdRemoteFunction.KuaFuChat);
    return ['ChatDialogView'];
  },
  RankMain: () => ({ tabIndex: 0, subArgs: CmdRankType.power }),
  RankActivityDialog: () => [CmdRankType.power, TimerUtils.serverTime + Day],
  RankVehicleDialog: () => [
    [
      new CmdRankVehicleInfo({ vehicleRefId: 212021, score: 5200 }),
      new CmdRankVehicleInfo({ vehicleRefId: 212011, score: 900 }),
    ],
  ],
  RankWorshipDialog: () => [
    CmdRankType.power,
    new CmdRankDailyRewardShowInfo({
      playerName: sampleBots.names[0],
      look: new CmdLookVO({ clothingRefId: [501101, 502101, 506101, 508101] }),
    }),
  ],
  IndustryRankDialog: () => [CmdRankType.buildingFurnitureValue1, ERankClassifyType.Industry],
};
