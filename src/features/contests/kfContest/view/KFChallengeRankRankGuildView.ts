import { KFChallengeGuildRankProxy } from '../KFChallengeGuildRankProxy';
import { KFChallengeRankRankView } from './KFChallengeRankRankView';

/** The same for guilds, and the members of hers. */
export class KFChallengeRankRankGuildView extends KFChallengeRankRankView {
  static override readonly NAME: string = 'KFChallengeRankRankGuildView';

  protected override get contests(): KFChallengeGuildRankProxy {
    return KFChallengeGuildRankProxy.re;
  }

  protected override onInitUI(): void {
    super.onInitUI();
    this.ui.btnServer.visible = false;
  }
}
