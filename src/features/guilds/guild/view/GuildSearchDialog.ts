/*
 * Shows the one guild held in `guildSearchInfo` of `GuildProxy` and lets the player apply to it.
 * `updateUI` wraps that data in a `GuildListItemShowVO`, which fills the dialog, decides whether
 * the apply button appears and handles its tap. Either message named in `listens` closes the
 * dialog.
 */
import type { PointerEvent } from '#engine/Stage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { GuildSearchDialogUI } from '#ui/guild/GuildSearchDialog';
import { GuildListItemShowVO } from '../GuildListVO';
import { GuildProxy } from '../GuildProxy';
import { showGuild } from './showGuild';

/** Guild that the player searched for, with a button to apply. */
export class GuildSearchDialog extends view(GuildSearchDialogUI, eOpenRefId.guild) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.GuildApply, CmdCode.GuildMemberTypeBc], () => this.destroy());
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { guildSearchInfo } = GuildProxy.re;
    // Without a search result nothing is drawn and the button gets no handler.
    if (!guildSearchInfo) return;
    const guild = new GuildListItemShowVO(guildSearchInfo);
    showGuild(ui, guild, guildSearchInfo.presidentName);
    ui.btnApply.visible = guild.isCanApply();
    ui.btnApply.clickHandler = (tap: PointerEvent) => guild.apply(tap);
  }
}
