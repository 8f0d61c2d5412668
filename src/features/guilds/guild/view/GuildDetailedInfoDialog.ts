import { GlobalData } from '#data/player/GlobalData';
import type { PointerEvent } from '#engine/Stage';
import { FriendUtil } from '#features/people/friend/FriendUtil';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import type { CmdGuildDetailedInfoRspMsg } from '#protocol/net';
import { GuildDetailedInfoDialogUI } from '#ui/guild/GuildDetailedInfoDialog';
import { GuildListItemShowVO } from '../GuildListVO';
import { GuildProxy } from '../GuildProxy';
import { personRow } from './personRow';
import { showGuild } from './showGuild';

/** Details of a guild and its president. `mayJoin` adds the button to apply. */
export class GuildDetailedInfoDialog extends view(GuildDetailedInfoDialogUI)<
  readonly [guildId: number, mayJoin?: boolean]
> {
  private guild: GuildListItemShowVO | null = null;

  protected override listens(): EventHandlers {
    return {
      // The player has joined a guild: close the dialog if it offers to apply.
      [CmdCode.GuildMemberTypeBc]: () => this.args[1] && this.destroy(),
      [CmdCode.GuildApply]: () => this.guild && this.showJoin(this.guild, true),
      [CmdCode.GuildDetailedInfo]: (answer) => {
        if (longToNumber(answer.guildId) === this.args[0]) this.show(answer);
      },
    };
  }

  protected override updateUI(): void {
    const [guildId, mayJoin = false] = this.args;
    this.ui.boxJoin.visible = mayJoin;
    // Close the dialog if the request fails: the guild has been dissolved.
    GuildProxy.re.sendGuildDetailedInfo(guildId).catch(() => this.destroy());
  }

  private show({ info, president, appliedGuildIds }: CmdGuildDetailedInfoRspMsg): void {
    const { ui } = this;
    if (!info || !president) return;
    const guild = new GuildListItemShowVO(info);
    this.guild = guild;
    showGuild(ui, guild);
    const chat = {
      label: Language.guildWords.chat,
      tap: () => {
        if (OpenMgr.checkTipsOpen(eOpenRefId.privateChat)) FriendUtil.chatSomeone1(president);
      },
    };
    ui.president.show({
      ...personRow(president),
      title: `${Language.p52}  Lv.${president.level}`,
      buttons: president.playerId === GlobalData.player.playerId ? [] : [chat],
    });
    this.showJoin(guild, guild.isApplied(appliedGuildIds));
  }

  private showJoin(guild: GuildListItemShowVO, isApplied: boolean): void {
    const { btnJoin } = this.ui;
    btnJoin.disabled = isApplied || !guild.isCanApply();
    btnJoin.label = isApplied ? Language.y20 : guild.isNotNeedCheck() ? Language.y18 : Language.y19;
    btnJoin.clickHandler = (tap: PointerEvent) => guild.apply(tap);
  }
}
