import { CmdRankType } from '#protocol/net';
import { DyLimitTimeActivityProxy } from '../limitReward/DyLimitTimeActivityProxy';
import { DyRankActivityProxy } from './DyRankActivityProxy';

const contest = () => DyRankActivityProxy.re.getActivitySorted()[0];

export const samples = {
  DyRankActivityNewView: () => undefined,
  DyRankActivityDetailDialog: () => [contest()],
  DyRankActivityRewardView: () => [contest()],
  DyRankActivityShopView: () => contest(),
  ChallengeRankEasyDialog: () => [CmdRankType.activityGuildPower, contest()],
  DyLimitTimeActivityRankDialog: () => [
    CmdRankType.activityMakeMoney,
    DyLimitTimeActivityProxy.re.getDyLimitTimeActivityVO()[0],
  ],
};
