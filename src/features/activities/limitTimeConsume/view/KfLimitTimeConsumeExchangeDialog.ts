import type { ConsumeContestApi } from '../ConsumeContest';
import { KfLimitRankProxy } from '../KfLimitRankProxy';
import { LimitTimeConsumeExchangeDialog } from './LimitTimeConsumeExchangeDialog';

/** Dialog in which players exchange the points of a cross-server contest for items. */
export class KfLimitTimeConsumeExchangeDialog extends LimitTimeConsumeExchangeDialog {
  static override readonly NAME: string = 'KfLimitTimeConsumeExchangeDialog';

  protected override get contests(): ConsumeContestApi {
    return KfLimitRankProxy.re.contests;
  }
}
