import type { ConsumeContests } from '../ConsumeContest';
import { KfLimitRankProxy } from '../KfLimitRankProxy';
import { LimitTimeConsumeExchangeDialog } from './LimitTimeConsumeExchangeDialog';

/** Exchange dialog of contests between servers. */
export class KfLimitTimeConsumeExchangeDialog extends LimitTimeConsumeExchangeDialog {
  static override readonly NAME: string = 'KfLimitTimeConsumeExchangeDialog';

  protected override get contests(): ConsumeContests {
    return KfLimitRankProxy.re.contests;
  }
}
