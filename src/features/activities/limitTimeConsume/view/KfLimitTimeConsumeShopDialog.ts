import type { ConsumeContests } from '../ConsumeContest';
import { KfLimitRankProxy } from '../KfLimitRankProxy';
import { LimitTimeConsumeShopDialog } from './LimitTimeConsumeShopDialog';

/** Shop of contests between servers. */
export class KfLimitTimeConsumeShopDialog extends LimitTimeConsumeShopDialog {
  static override readonly NAME: string = 'KfLimitTimeConsumeShopDialog';

  protected override get contests(): ConsumeContests {
    return KfLimitRankProxy.re.contests;
  }
}
