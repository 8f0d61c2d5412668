import { CmdRankType, CmdRemoteFunction } from '#protocol/net';
import { ERankClassifyType } from './RankRefs';
import { RemoteProxy } from './RemoteProxy';

export const samples = {
  async InvestServerList() {
    await RemoteProxy.re.sendServerGroup(CmdRemoteFunction.KuaFuChat);
    return ['ChatDialogView'];
  },
  IndustryRankDialog: () => [CmdRankType.buildingFurnitureValue1, ERankClassifyType.Industry],
};
