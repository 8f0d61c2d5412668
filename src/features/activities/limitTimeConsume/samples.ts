import { KfLimitRankProxy } from './KfLimitRankProxy';
import { LimitTimeConsumeProxy } from './LimitTimeConsumeProxy';

const activityId = (): string => LimitTimeConsumeProxy.re.getActivityIds()[0] ?? '';

/** Loads the rankings of the first cross-server contest, and returns its activity id. */
async function loadCrossServerContest(): Promise<string> {
  const [id = ''] = KfLimitRankProxy.re.records.ids;
  await KfLimitRankProxy.re.checUpdateRed(id);
  return id;
}

const SERVER = 128;

export const sampleViewArguments = {
  LimitTimeConsumeView: activityId,
  LimitTimeConsumeExchangeDialog: activityId,
  LimitTimeConsumeRankRewardDialog: activityId,
  LimitTimeConsumeRankView: () => [activityId()],
  LimitTimeConsumeShopDialog: () => [activityId()],
  KfLimitTimeConsumeView: loadCrossServerContest,
  KfLimitTimeConsumeExchangeDialog: loadCrossServerContest,
  KfLimitTimeConsumeRankRewardDialog: loadCrossServerContest,
  KfLimitTimeConsumeAreaDialog: loadCrossServerContest,
  KfLimitTimeConsumeRankView: async () => [await loadCrossServerContest()],
  'KfLimitTimeConsumeRankView:servers': async () => [await loadCrossServerContest(), 0, 1],
  KfLimitTimeConsumeServerListDialog: async () => [await loadCrossServerContest(), SERVER],
  KfLimitTimeConsumeShopDialog: async () => [await loadCrossServerContest()],
};
