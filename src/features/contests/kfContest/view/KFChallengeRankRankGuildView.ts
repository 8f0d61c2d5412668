import { KFChallengeGuildRankProxy } from '../KFChallengeGuildRankProxy';
import { KFChallengeRankRankView } from './KFChallengeRankRankView';

/** Both rankings of a guild contest: guilds, and members of the player's guild. */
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
