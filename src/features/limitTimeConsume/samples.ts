import { LimitTimeConsumeProxy } from './LimitTimeConsumeProxy';

const activityId = (): string => LimitTimeConsumeProxy.re.getActivityIds()[0] ?? '';

export const samples = {
  LimitTimeConsumeView: activityId,
  LimitTimeConsumeExchangeDialog: activityId,
  LimitTimeConsumeRankRewardDialog: activityId,
  LimitTimeConsumeRankView: () => [activityId()],
  LimitTimeConsumeShopDialog: () => [activityId()],
};
