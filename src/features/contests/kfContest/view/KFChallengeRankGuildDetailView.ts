import { serverName } from '#features/contests/rank/serverName';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { Contest } from '../contest';
import { KFChallengeGuildRankProxy } from '../KFChallengeGuildRankProxy';
import { KFChallengeRankDetailView } from './KFChallengeRankDetailView';

/** The same for guilds, whose servers only host it. */
export class KFChallengeRankGuildDetailView extends KFChallengeRankDetailView {
  static override readonly NAME: string = 'KFChallengeRankGuildDetailView';

  protected override get contests(): KFChallengeGuildRankProxy {
    return KFChallengeGuildRankProxy.re;
  }

  /** In the room of guilds she hears what is said from now on. */
  protected override askForTalk(): void {}

  protected override showServers({ serverIds }: Contest): void {
    const { lbServers, viewVS } = this.ui;
    const [host] = serverIds;
    viewVS.visible = false;
    lbServers.text = host === undefined ? '' : StringUtil.format(Language.x33, serverName(host), serverIds.length);
  }
}
