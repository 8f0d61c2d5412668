import { GlobalData } from '#data/player/GlobalData';
import { chatLinkHandlers, guildMembersOnly } from '#features/people/chat/links';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { UIHelper } from '#kit/UIHelper';
import { viewCloser } from '#kit/view/viewCloser';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { guildPublicityCtrl } from './badges';
import { confirmTeamUp } from './confirmTeamUp';
import { GuildPublicityProxy } from './GuildPublicityProxy';

/** Daily publicity campaign of the guild: members make trips for a common task, alone or in pairs. */
export const guildPublicityFeature: Feature = {
  proxies: [GuildPublicityProxy],
  ways: {
    [eOpenRefId.guildPublicity]: 'GuildPublicityMainView',
    [eOpenRefId.guildPublicityOneKey]: eOpenRefId.guildPublicity,
  },
  badges: [guildPublicityCtrl],
  after: {
    [CmdCode.GuildPublicityCoChoose]() {
      UIHelper.showTips(Language.z42);
      GetWayMgr.it.pushMediatorOfId(eOpenRefId.guildPublicity);
    },
    [CmdCode.GuildExit]: viewCloser('GuildPublicityCooView', 'GuildPublicityMainView'),
  },
  refused: {
    // Refresh the list of possible partners after a refusal: the chosen member is no longer available.
    [CmdCode.GuildPublicityCoChoose]: () => GuildPublicityProxy.re.sendGuildPublicityHallInfo(),
  },
  plug() {
    chatLinkHandlers.set(
      eGameServerMsgRefId.guildPublicity,
      guildMembersOnly(({ coopPlayerId }, { playerName }) => {
        const id = Number(coopPlayerId);
        if (id !== GlobalData.player.playerId && GuildPublicityProxy.re.canPair()) confirmTeamUp(id, playerName);
      }),
    );
  },
};
