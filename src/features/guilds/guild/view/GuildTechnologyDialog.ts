/*
 * Shows the guild's level and passes its technologies to a list. Both are read from `GuildProxy`
 * on each update, so the dialog has no state to keep in step.
 */
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { GuildTechnologyDialogUI } from '#ui/guild/GuildTechnologyDialog';
import { GuildProxy } from '../GuildProxy';

/** Technologies of the guild, which members upgrade for the benefit of all. */
export class GuildTechnologyDialog extends view(GuildTechnologyDialogUI, eOpenRefId.guild) {
  protected override listens(): EventHandlers {
    const { GuildChangeBaseInfoBc, GuildSkillList, GuildSkillLevelUp, ItemBc } = CmdCode;
    // `ItemBc` belongs here because `GuildTechnologyItem` works out whether the player can pay
    // only when it is filled.
    return onAny([GuildChangeBaseInfoBc, GuildSkillList, GuildSkillLevelUp, ItemBc], this.updateUI);
  }

  protected override updateUI(): void {
    const { guildTechnologyInfoData, level } = GuildProxy.re;
    this.ui.lbLv.text = `Lv.${level}`;
    this.ui.listTechnology.array = guildTechnologyInfoData;
  }
}
