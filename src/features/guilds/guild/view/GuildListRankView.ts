import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { GuildListRankViewUI } from '#ui/guild/GuildListRankView';
import { listedGuilds } from '../GuildListVO';
import { GuildProxy } from '../GuildProxy';

/** Ranking of all guilds on the server by level. */
export class GuildListRankView extends view(GuildListRankViewUI, eOpenRefId.guild) {
  protected override listens(): EventHandlers {
    return { [CmdCode.GuildInfoList]: this.showGuilds };
  }

  protected override onInitUI(): void {
    const { listGuild } = this.ui;
    listGuild.tapHandler = ({ guild }, cell) => pushView(cell, 'GuildDetailedInfoDialog', [guild.getID()]);
    void GuildProxy.re.sendGuildInfoListReqMsg();
  }

  private showGuilds(): void {
    this.ui.listGuild.array = listedGuilds().map((guild) => ({ guild, isRanked: true }));
  }
}
