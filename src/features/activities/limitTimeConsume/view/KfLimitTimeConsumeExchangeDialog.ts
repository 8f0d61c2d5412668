import type { ConsumeContests } from '../ConsumeContest';
import { KfLimitRankProxy } from '../KfLimitRankProxy';
import { LimitTimeConsumeExchangeDialog } from './LimitTimeConsumeExchangeDialog';

/** Dialog in which players exchange the points of a cross-server contest for items. */
export class KfLimitTimeConsumeExchangeDialog extends LimitTimeConsumeExchangeDialog {
  static override readonly NAME: string = 'KfLimitTimeConsumeExchangeDialog';

  protected override get contests(): ConsumeContests {
    return KfLimitRankProxy.re.contests;
  }
}
