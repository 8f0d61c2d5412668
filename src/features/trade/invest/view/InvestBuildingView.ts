import { GuildMainShowVO } from '#features/guilds/guild/GuildMainShowVO';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { ownRankLabel } from '#kit/view/bindRankPage';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { InvestBuildingViewUI } from '#ui/invest/InvestBuildingView';
import { InvestProxy } from '../InvestProxy';
import { InvestRankMgr, type InvestRankVO } from '../InvestRankMgr';
import { InvestRefMgr } from '../InvestRefMgr';

const scoreText = (what: string, place: InvestRankVO | undefined): string =>
  `${what} ${MathUtil.brief(place?.score ?? 0)}  ${ownRankLabel(place?.rank ?? 0)}`;

/** Strongholds (buildings) of the player's guild, with the guild war scores of the player and the guild. */
export class InvestBuildingView extends view(InvestBuildingViewUI) {
  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.InvestRankInfo, CmdCode.InvestGuildRankInfo, CmdCode.GuildInfo], this.showScores),
      ...onAny([CmdCode.InvestGuildInfo, CmdCode.InvestGuildPointBc, CmdCode.InvestDonate], this.showList),
    };
  }

  protected override onInitUI(): void {
    const { btnRank, list } = this.ui;
    const { re } = InvestProxy;
    btnRank.clickHandler = () => pushView(btnRank, 'InvestRankDialog');
    list.tapHandler = (row, cell) => row && pushView(cell, 'InvestBuildingMsgView', row);
    void re.sendInvestRankInfo();
    if (GuildProxy.re.isMember) {
      void re.sendInvestGuildRankInfo();
      void re.sendInvestGuildInfo();
      if (!GuildMainShowVO.now()) void GuildProxy.re.sendGuildInfoReqMsg();
    }
    this.showScores();
    this.showList();
  }

  private showScores(): void {
    const { imgBadge, lblName, lblGuildScore, lblMyScore } = this.ui;
    const guild = GuildMainShowVO.now();
    imgBadge.skin = guild?.getBadgeSkin() ?? '';
    lblName.text = guild?.getName() ?? '';
    lblGuildScore.text = scoreText(Language.c75, InvestRankMgr.it.guildInfo);
    lblMyScore.text = scoreText(Language.c76, InvestRankMgr.it.myInfo);
  }

  private showList(): void {
    this.ui.list.array = [...InvestRefMgr.it.getGuildPointRefs()];
    this.showScores();
  }
}
