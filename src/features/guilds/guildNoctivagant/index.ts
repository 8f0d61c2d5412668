import { GlobalData } from '#data/player/GlobalData';
import { chatLinkHandlers, guildMembersOnly } from '#features/people/chat/links';
import { DressType } from '#features/wardrobe/dress/DressUtil';
import { dressHooks } from '#features/wardrobe/dress/hooks';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { ViewMgr } from '#framework/view/ViewMgr';
import { viewCloser } from '#kit/view/viewCloser';
import { viewCloserUnless } from '#kit/view/viewCloserUnless';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { guildNoctivagantBadge } from './badges';
import { GuildNoctivagantProxy } from './GuildNoctivagantProxy';
import { showPatrolTitle } from './showPatrolTitle';

/** Daily guild patrol, in which members show outfits for the theme of the day and get scores. */
export const guildNoctivagantFeature: Feature = {
  proxies: [GuildNoctivagantProxy],
  badges: [guildNoctivagantBadge],
  login: {
    [CmdCode.GuildNoctivagantInfo]: {
      when: () => GlobalData.player.guildId > 0,
      send: () => GuildNoctivagantProxy.re.sendGuildNoctivagantInfo(),
    },
  },
  after: {
    [CmdCode.GuildExit]: viewCloser(
      'GuildNoctivagantDressResultView',
      'GuildNoctivagantJoinDetailDialog',
      'GuildNoctivagantRewardDialog',
      'GuildNoctivagantMainView',
    ),
  },
  refused: {
    // Refresh after a refused reminder to join the patrol: the member has joined, or has received all reminders.
    [CmdCode.GuildNoctivagantTips]: () => GuildNoctivagantProxy.re.sendGuildNoctivagantInfo(),
    // Close the dressing room if the outfit was refused because the player is no longer in the guild.
    [CmdCode.GuildNoctivagantClothingBattle]: viewCloserUnless('DressMainView', () => GlobalData.player.guildId > 0),
  },
  plug() {
    chatLinkHandlers.set(
      eGameServerMsgRefId.guildNoctivagant,
      guildMembersOnly(() => ViewMgr.it.push('GuildNoctivagantMainView')),
    );
    const { showBanner } = dressHooks;
    dressHooks.showBanner = (place, type, stage, extra) => {
      if (type === DressType.Noctivagant) void showPatrolTitle(place, stage, Number(extra));
      else showBanner(place, type, stage, extra);
    };
  },
};
