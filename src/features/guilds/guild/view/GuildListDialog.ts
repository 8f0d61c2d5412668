import type { eGameServerMsgRefId } from '#framework/enums/chat';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { viewCloser } from '#kit/view/viewCloser';
import { CmdCode } from '#protocol/codes';
import { GuildListDialogUI } from '#ui/guild/GuildListDialog';
import { listedGuilds } from '../GuildListVO';
import { GuildProxy } from '../GuildProxy';

/** Lets players without a guild apply to one, or create their own. */
export class GuildListDialog extends view(GuildListDialogUI)<readonly [from?: string, kind?: eGameServerMsgRefId]> {
  private onlyFree = false;

  protected override listens(): EventHandlers {
    const { GuildInfoList, GuildApply, GuildCancelApply, GuildCreate, GuildInfo, GuildMemberTypeBc } = CmdCode;
    return {
      ...onAny([GuildInfoList, GuildApply, GuildCancelApply], this.showGuilds),
      // Close the list: the player has a guild now.
      ...onAny([GuildCreate, GuildInfo, GuildMemberTypeBc], viewCloser('GuildListDialog')),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.listGuild.tapHandler = ({ guild }, cell) => pushView(cell, 'GuildDetailedInfoDialog', [guild.getID(), true]);
    ui.tickFree.bind({
      get: () => this.onlyFree,
      set: (onlyFree) => {
        this.onlyFree = onlyFree;
        this.showGuilds();
      },
    });
    ui.btnSearch.clickHandler = () => this.search();
    ui.btnRandomApplyGuild.clickHandler = () => this.joinAny();
    ui.btnCreateGuild.clickHandler = () => pushView(ui.btnCreateGuild, 'GuildCreateDialog');
  }

  protected override updateUI(): void {
    this.showGuilds();
    void GuildProxy.re.sendGuildInfoListReqMsg();
  }

  private showGuilds(): void {
    const guilds = listedGuilds(this.onlyFree);
    this.ui.listGuild.array = guilds.map((guild) => ({ guild }));
    this.ui.boxNone.visible = guilds.length === 0 && GuildProxy.re.guildListInfoData !== null;
  }

  private search(): void {
    const { inputSearch, btnSearch } = this.ui;
    if (inputSearch.text) void submit(btnSearch, () => GuildProxy.re.sendGuildInfoListReqMsg(inputSearch.text));
    else UIHelper.showTips(Language.p457);
  }

  private joinAny(): void {
    if (!GuildProxy.re.guildListInfoData) return;
    if (listedGuilds().every((guild) => guild.isApplyGuildCD())) {
      UIHelper.showTips(Language.p57);
      return;
    }
    UIHelper.showConfirmView(Language.p475, () =>
      submit(this.ui.btnRandomApplyGuild, () => GuildProxy.re.sendGuildApplyReqMsg()),
    );
  }
}
