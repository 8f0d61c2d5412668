import type { PointerEvent } from '#engine/Stage';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import type { eGameServerMsgRefId } from '#framework/enums/chat';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { ViewMgr } from '#framework/view/ViewMgr';
import { trackTap } from '#kit/dialog/trackTap';
import { GuildProxy } from './GuildProxy';

export const GuildHelper = {
  /**
   * Opens the player's guild or, without one, the list of guilds. If the player tapped a reminder in the chat, pass its
   * type as `message`: the view for the reminded task then opens, too.
   */
  joinGuildModel(from: string, message?: eGameServerMsgRefId, tap?: PointerEvent): void {
    if (!OpenMgr.checkTipsOpen(eOpenRefId.guild)) return;
    const view = GuildProxy.re.isMember ? 'GuildMainView' : 'GuildListDialog';
    if (tap) trackTap(tap.currentTarget, view);
    ViewMgr.it.push(view, message === undefined ? [from] : [from, message]);
  },
};
