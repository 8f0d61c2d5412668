import { DyLimitTimeActivityProxy } from '#features/activities/limitReward/DyLimitTimeActivityProxy';
import { ERankActivityType } from './ContestRules';
import { stageScore } from './claims';
import { DyRankActivityProxy } from './DyRankActivityProxy';

const contest = () => DyRankActivityProxy.re.getActivitySorted()[0];
const guildContest = () => DyRankActivityProxy.re.getDyRankActivityVOByType(ERankActivityType.guildPower);

function counted() {
  const record = DyLimitTimeActivityProxy.re.getDyLimitTimeActivityVO()[0];
  return [record?.rankType, record];
}

export const sampleViewArguments = {
  DyRankActivityNewView: () => undefined,
  DyRankActivityDetailDialog: () => [contest()],
  'DyRankActivityDetailDialog:guilds': () => [guildContest()],
  DyRankActivityRewardView: () => [contest()],
  'DyRankActivityRewardView:guilds': () => [guildContest()],
  DyRankActivityShopView: () => contest(),
  KFChallengeRankStageRewardView: () => {
    const record = contest();
    if (!record) return undefined;
    const { activityId, getRankStageRef, ways } = record;
    return { activityId, stages: getRankStageRef(), score: () => stageScore(record), ways };
  },
  ChallengeRankEasyDialog: () => [guildContest()?.rankType, guildContest()],
  DyLimitTimeActivityRankDialog: counted,
};
