import { GlobalData } from '#data/player/GlobalData';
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

  /** Whoever has no guild may look on, but isn't told of it by herself. */
  protected override begin(contest: Contest): void {
    super.begin(contest);
    if (GlobalData.player.guildId === 0) void this.contests.sendRankListInfo(contest.activity.activityId);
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
