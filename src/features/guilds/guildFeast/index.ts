import { GlobalData } from '#data/player/GlobalData';
import { GuildHelper } from '#features/guilds/guild/GuildHelper';
import { chatLinkHandlers, guildMembersOnly } from '#features/people/chat/links';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import { showAnswerRewardTips } from '#kit/UIHelper';
import { viewCloser } from '#kit/view/viewCloser';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { RPGuildFeastCtrl } from './badges';
import { GuildFeastProxy } from './GuildFeastProxy';

/** Opens the feast or, if the player has no guild, the list of guilds. */
function openFeast(): void {
  if (GlobalData.player.guildId > 0) ViewMgr.it.push('GuildFeastMain');
  else GuildHelper.joinGuildModel('');
}

/** Weekly guild feast: members elect a host, donate dishes and celebrate together. */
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
    // Show the rewards as short messages: a dialog would cover the fireworks.
    [CmdCode.GuildFeastFirework]: showAnswerRewardTips,
    // Close the dialog for choosing the opening time once the host or the server has set the time.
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
    // Refresh the feast after a refused vote: the candidate may have left the guild.
    [CmdCode.GuildFeatsVote]: () => GuildFeastProxy.re.ask(),
    // Refresh the feast after a refused reminder: other members may have used up the reminders for this dish.
    [CmdCode.GuildFeastTaskTips]: () => GuildFeastProxy.re.ask(),
  },
  plug() {
    chatLinkHandlers.set(eGameServerMsgRefId.guildFeastRaise, guildMembersOnly(openFeast));
  },
};
