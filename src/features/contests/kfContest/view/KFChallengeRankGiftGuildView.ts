import { KFChallengeGuildRankProxy } from '../KFChallengeGuildRankProxy';
import { KFChallengeRankGiftView } from './KFChallengeRankGiftView';

/** Lists the rewards of a guild contest: by the guild's rank, and by the player's rank within the guild. */
export class KFChallengeRankGiftGuildView extends KFChallengeRankGiftView {
  static override readonly NAME: string = 'KFChallengeRankGiftGuildView';

  protected override get contests(): KFChallengeGuildRankProxy {
    return KFChallengeGuildRankProxy.re;
  }
}
