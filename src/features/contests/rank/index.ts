import { EFnId } from '#framework/enums/EFnId';
import { onAny } from '#framework/facade/EventMap';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerRewardTips } from '#kit/UIHelper';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { CmdRemoteFunction } from '#protocol/net';
import { rankCtrl } from './badges';
import { RankProxy } from './RankProxy';
import { RemoteProxy } from './RemoteProxy';

/** Permanent rankings of one server or several. The player can thank the leaders once a day for a reward. */
export const rankFeature: Feature = {
  proxies: [RankProxy, RemoteProxy],
  ways: { [EFnId.rank]: 'RankMain' },
  badges: [rankCtrl],
  login: {
    [CmdCode.RankDailyRewardInfo]: { send: () => RankProxy.re.sendRankDailyRewardInfo() },
    [CmdCode.RemoteSystemRankDailyRewardInfo]: { send: () => RankProxy.re.sendRemoteSystemRankDailyRewardInfo() },
    [CmdCode.ServerGroup]: {
      async send() {
        await RemoteProxy.re.sendServerGroup(CmdRemoteFunction.KuaFuChat);
        await RemoteProxy.re.sendServerGroup(CmdRemoteFunction.KuaFu_System_Rank);
      },
    },
  },
  after: {
    ...onAny([CmdCode.RankDailyReward, CmdCode.RemoteSystemRankDailyReward], ({ type, show, reward }) => {
      if (show) ViewMgr.it.push('RankWorshipDialog', [type, show]);
      showAnswerRewardTips({ reward });
    }),
    [CmdCode.RankVehicleInfo]: ({ vehicleInfo }) => ViewMgr.it.push('RankVehicleDialog', [vehicleInfo]),
  },
};
