/*
 * Plugs the guild bargain into the client: its proxy, red dots, login request, reward popups and
 * the ways to open it. The function menu and links in the guild chat both end in `openBargain`,
 * which picks a bargain from `GuildBargainProxy` and pushes the view with it. The proxy must
 * therefore have received the bargains, which the login request sees to for guild members.
 */
import { GlobalData } from '#data/player/GlobalData';
import { chatLinkHandlers, guildMembersOnly } from '#features/people/chat/links';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import { UIHelper } from '#kit/UIHelper';
import { viewCloser } from '#kit/view/viewCloser';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { guildBargainBadges } from './badges';
import { GuildBargainProxy } from './GuildBargainProxy';

const isMember = (): boolean => GlobalData.player.guildId > 0;

/**
 * `startTime` is the bargain wanted by a chat link. An old link may name one that has ended, in
 * which case a running bargain is opened instead. If there is none, the tip depends on whether the
 * player is in a guild.
 */
function openBargain(startTime = 0): void {
  if (!OpenMgr.checkTipsOpen(eOpenRefId.guildBargain)) return;
  const one = GuildBargainProxy.re.findActivityElseFirst(startTime);
  if (one) ViewMgr.it.push('LocalGuildBargainView', [one]);
  else UIHelper.showTips(isMember() ? Language.p510 : Language.p496);
}

/** Guild bargain: members haggle together to lower the price of goods that each can buy once. */
export const guildBargainFeature: Feature = {
  proxies: [GuildBargainProxy],
  ways: { [eOpenRefId.guildBargain]: () => openBargain() },
  badges: [guildBargainBadges],
  login: {
    [CmdCode.GuildBargainActivityInfo]: {
      when: isMember,
      // Skipped for players without a guild, since the server answers this request for guild
      // members.
      send: () => GuildBargainProxy.re.sendGuildBargainInfoActivityReqMsg(),
    },
  },
  after: {
    ...onAny([CmdCode.GuildBargainActivityBuy, CmdCode.GuildBargainBuy], showAnswerReward),
    [CmdCode.GuildExit]: viewCloser('LocalGuildBargainView'),
  },
  plug() {
    chatLinkHandlers.set(
      eGameServerMsgRefId.guildBargain,
      guildMembersOnly(({ startTime }) => openBargain(Number(startTime))),
    );
  },
};
