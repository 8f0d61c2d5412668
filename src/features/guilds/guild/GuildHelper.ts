import type { PointerEvent } from '#engine/Stage';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import type { eGameServerMsgRefId } from '#framework/enums/chat';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { ViewMgr } from '#framework/view/ViewMgr';
import { trackTap } from '#kit/dialog/trackTap';
import { GuildProxy } from './GuildProxy';

export const GuildHelper = {
  /**
   * Opens the player's guild or, without one, the list of guilds. `message` is the type of the tapped chat message,
   * which decides whether another view of the guild opens next.
   */
  joinGuildModel(from: string, message?: eGameServerMsgRefId, tap?: PointerEvent): void {
    if (!OpenMgr.checkTipsOpen(eOpenRefId.guild)) return;
    const view = GuildProxy.re.isMember ? 'GuildMainView' : 'GuildListDialog';
    if (tap) trackTap(tap.currentTarget, view);
    ViewMgr.it.push(view, message === undefined ? [from] : [from, message]);
  },
};
