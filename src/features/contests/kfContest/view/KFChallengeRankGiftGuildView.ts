import { KFChallengeGuildRankProxy } from '../KFChallengeGuildRankProxy';
import { KFChallengeRankGiftView } from './KFChallengeRankGiftView';

/** Rank rewards of a guild contest: for guilds, and for the members of the player's guild. */
export class KFChallengeRankGiftGuildView extends KFChallengeRankGiftView {
  static override readonly NAME: string = 'KFChallengeRankGiftGuildView';

  protected override get contests(): KFChallengeGuildRankProxy {
    return KFChallengeGuildRankProxy.re;
  }
}
