import { GlobalData } from '#data/player/GlobalData';
import { serverName } from '#features/contests/rank/serverName';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { KfContest } from '../contest';
import { KFChallengeGuildRankProxy } from '../KFChallengeGuildRankProxy';
import { KFChallengeRankDetailView } from './KFChallengeRankDetailView';

/** Main view of a guild contest. Names the participating servers instead of ranking them. */
export class KFChallengeRankGuildDetailView extends KFChallengeRankDetailView {
  static override readonly NAME: string = 'KFChallengeRankGuildDetailView';

  protected override get contests(): KFChallengeGuildRankProxy {
    return KFChallengeGuildRankProxy.re;
  }

  /** Fetches the ranking for players without a guild. For guild members, the proxy has already loaded it. */
  protected override begin(contest: KfContest): void {
    super.begin(contest);
    if (GlobalData.player.guildId === 0) void this.contests.sendRankListInfo(contest.activity.activityId);
  }

  /** Does nothing: guild contests show only new chat messages, no earlier ones. */
  protected override askForTalk(): void {}

  protected override showServers({ serverIds }: KfContest): void {
    const { lbServers, viewVS } = this.ui;
    const [host] = serverIds;
    viewVS.visible = false;
    lbServers.text = host === undefined ? '' : StringUtil.format(Language.x33, serverName(host), serverIds.length);
  }
}
