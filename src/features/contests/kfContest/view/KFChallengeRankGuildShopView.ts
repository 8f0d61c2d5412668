import { KFChallengeGuildRankProxy } from '../KFChallengeGuildRankProxy';
import { KFChallengeRankShopView } from './KFChallengeRankShopView';

/** Gift shop of a guild contest. Players buy one gift at a time. */
export class KFChallengeRankGuildShopView extends KFChallengeRankShopView {
  static override readonly NAME: string = 'KFChallengeRankGuildShopView';
  protected override readonly asks = 'whether';

  protected override get contests(): KFChallengeGuildRankProxy {
    return KFChallengeGuildRankProxy.re;
  }
}
