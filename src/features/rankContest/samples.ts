import { DyLimitTimeActivityProxy } from '../limitReward/DyLimitTimeActivityProxy';
import { ERankActivityType } from './ContestRules';
import { DyRankActivityProxy } from './DyRankActivityProxy';

const contest = () => DyRankActivityProxy.re.getActivitySorted()[0];
const guildContest = () => DyRankActivityProxy.re.getDyRankActivityVOByType(ERankActivityType.guildPower);

function counted() {
  const record = DyLimitTimeActivityProxy.re.getDyLimitTimeActivityVO()[0];
  return [record?.rankType, record];
}

export const samples = {
  DyRankActivityNewView: () => undefined,
  DyRankActivityDetailDialog: () => [contest()],
  'DyRankActivityDetailDialog:guilds': () => [guildContest()],
  DyRankActivityRewardView: () => [contest()],
  'DyRankActivityRewardView:guilds': () => [guildContest()],
  DyRankActivityShopView: () => contest(),
  ChallengeRankEasyDialog: () => [guildContest()?.rankType, guildContest()],
  DyLimitTimeActivityRankDialog: counted,
};
