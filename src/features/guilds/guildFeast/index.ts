import { GlobalData } from '#data/player/GlobalData';
import { GuildHelper } from '#features/guilds/guild/GuildHelper';
import { chatLinks, forMembers } from '#features/people/chat/links';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import { tellAnswerReward } from '#kit/UIHelper';
import { viewCloser } from '#kit/view/viewCloser';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { RPGuildFeastCtrl } from './badges';
import { GuildFeastProxy } from './GuildFeastProxy';

/** Whoever has no guild yet is led to those that she could join. */
function openFeast(): void {
  if (GlobalData.player.guildId > 0) ViewMgr.it.push('GuildFeastMain');
  else GuildHelper.joinGuildModel('');
}

export const guildFeastFeature: Feature = {
  proxies: [GuildFeastProxy],
  ways: { [eOpenRefId.guildFeast]: openFeast },
  badges: [RPGuildFeastCtrl],
  after: {
    [NotifyName.Open_GuildFeastMain]: openFeast,
    [CmdCode.GuildFeastEnter]() {
      const { host } = GuildFeastProxy.re.getGuildFeastVO();
      ViewMgr.it.push('ManorGuildFeastView', GuildFeastProxy.re.isHost() ? undefined : host?.playerId);
    },
    [CmdCode.GuildFeastDonateCount]: showAnswerReward,
    [CmdCode.GuildFeastEnjoyCuisine]: showAnswerReward,
    [CmdCode.GuildFeastBaseReward]: showAnswerReward,
    // The sky must stay free.
    [CmdCode.GuildFeastFirework]: tellAnswerReward,
    // Also when the usual hour has come before she chose one.
    ...onAny([CmdCode.GuildFeastSetOpenTime, CmdCode.GuildFeastSetTimeBc], viewCloser('GuildFeastSetTime')),
    [CmdCode.GuildExit]: viewCloser(
      'GuildFeastFireworks',
      'GuildFeastSetTime',
      'ManorGuildFeastView',
      'GuildFeastBuySingleDialog',
      'GuildFeastFoodTips',
      'GuildFeastReward',
      'GuildFeastRank',
      'GuildFeastDonateRewardDialog',
      'GuildFeastMain',
    ),
  },
  refused: {
    // Who could be the host has left the guild.
    [CmdCode.GuildFeatsVote]: () => GuildFeastProxy.re.ask(),
    // Others have called for that dish.
    [CmdCode.GuildFeastTaskTips]: () => GuildFeastProxy.re.ask(),
  },
  plug() {
    chatLinks.set(eGameServerMsgRefId.guildFeastRaise, forMembers(openFeast));
  },
};
