import { GlobalData } from '#data/player/GlobalData';
import type { PointerEvent } from '#engine/Stage';
import { ManorProxy } from '#features/story/manor/ManorProxy';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { EmptyTip } from '#kit/list/EmptyTip';
import { CmdCode } from '#protocol/codes';
import type { CmdGuildFeastRankRspMsg } from '#protocol/net';
import { GuildFeastRankUI } from '#ui/guildFeast/GuildFeastRank';
import { GuildFeastProxy } from '../GuildFeastProxy';
import type { GuildFeastRankItem } from './GuildFeastRankItem';

/** Ranking of the candidates who want to host the guild feast, by number of votes. */
export class GuildFeastRank extends view(GuildFeastRankUI) {
  protected override listens(): EventHandlers {
    return { [CmdCode.GuildFeastRank]: this.show };
  }

  protected override onInitUI(): void {
    const { btnSee, list } = this.ui;
    btnSee.clickHandler = (tap: PointerEvent) =>
      void ManorProxy.re.visitFeastPlayerManor(tap, GlobalData.player.playerId);
    list.renderHandler = (cell: GuildFeastRankItem, index: number) => cell.update(index);
    if (GlobalData.player.guildId > 0) void GuildFeastProxy.re.sendGuildFeastRank();
  }

  private show({ rankInfos, myRank: own }: CmdGuildFeastRankRspMsg): void {
    const { list, lblRank, lblVote, boxNone } = this.ui;
    const place = own?.myRank ?? -1;
    lblRank.text = place > 0 ? StringUtil.format(Language.p508, place) : Language.m62;
    lblVote.text = `${Language.m44} ${longToNumber(own?.myScore)}`;
    list.array = rankInfos;
    EmptyTip.checkTip(rankInfos.length === 0, Language.m56, boxNone);
  }
}
