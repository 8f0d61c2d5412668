import { KFChallengeGuildRankProxy } from '../KFChallengeGuildRankProxy';
import { KFChallengeRankGiftView } from './KFChallengeRankGiftView';

/** The same for guilds, and the members of hers. */
export class KFChallengeRankGiftGuildView extends KFChallengeRankGiftView {
  static override readonly NAME: string = 'KFChallengeRankGiftGuildView';

  protected override get contests(): KFChallengeGuildRankProxy {
    return KFChallengeGuildRankProxy.re;
  }
}
