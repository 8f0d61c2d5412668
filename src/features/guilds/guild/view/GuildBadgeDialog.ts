import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { GuildBadgeDialogUI } from '#ui/guild/GuildBadgeDialog';
import { GuildBadgeRefMgr } from '../GuildRefs';

/** Lets officers choose the guild's badge. Higher guild levels unlock more badges. */
export class GuildBadgeDialog extends view(GuildBadgeDialogUI, eOpenRefId.guild) {
  protected override listens(): EventHandlers {
    return { [CmdCode.GuildChangeBaseInfo]: this.updateUI };
  }

  protected override updateUI(): void {
    this.ui.listBadge.array = GuildBadgeRefMgr.it.getGuildBadgeRefList();
  }
}
