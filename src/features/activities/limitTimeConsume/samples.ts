import { KfLimitRankProxy } from './KfLimitRankProxy';
import { LimitTimeConsumeProxy } from './LimitTimeConsumeProxy';

const activityId = (): string => LimitTimeConsumeProxy.re.getActivityIds()[0] ?? '';

/** Loads the rankings of a contest between servers, and returns its id. */
async function far(): Promise<string> {
  const [id = ''] = KfLimitRankProxy.re.records.ids;
  await KfLimitRankProxy.re.checUpdateRed(id);
  return id;
}

const SERVER = 128;

export const samples = {
  LimitTimeConsumeView: activityId,
  LimitTimeConsumeExchangeDialog: activityId,
  LimitTimeConsumeRankRewardDialog: activityId,
  LimitTimeConsumeRankView: () => [activityId()],
  LimitTimeConsumeShopDialog: () => [activityId()],
  KfLimitTimeConsumeView: far,
  KfLimitTimeConsumeExchangeDialog: far,
  KfLimitTimeConsumeRankRewardDialog: far,
  KfLimitTimeConsumeAreaDialog: far,
  KfLimitTimeConsumeRankView: async () => [await far()],
  'KfLimitTimeConsumeRankView:servers': async () => [await far(), 0, 1],
  KfLimitTimeConsumeServerListDialog: async () => [await far(), SERVER],
  KfLimitTimeConsumeShopDialog: async () => [await far()],
};
