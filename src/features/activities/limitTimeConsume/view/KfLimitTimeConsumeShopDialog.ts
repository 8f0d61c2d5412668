import type { ConsumeContestApi } from '../ConsumeContest';
import { KfLimitRankProxy } from '../KfLimitRankProxy';
import { LimitTimeConsumeShopDialog } from './LimitTimeConsumeShopDialog';

/** Shop for the items that give score in cross-server contests. */
export class KfLimitTimeConsumeShopDialog extends LimitTimeConsumeShopDialog {
  static override readonly NAME: string = 'KfLimitTimeConsumeShopDialog';

  protected override get contests(): ConsumeContestApi {
    return KfLimitRankProxy.re.contests;
  }
}
