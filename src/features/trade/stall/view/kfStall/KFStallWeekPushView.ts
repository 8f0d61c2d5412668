import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { lastWeek } from '#framework/time/week';
import { view } from '#framework/view/view';
import { showLeaders } from '#kit/view/showLeaders';
import { pushView } from '#kit/view/tap';
import { CmdKfRankType } from '#protocol/net';
import { KFStallWeekPushViewUI } from '#ui/stall/kfStall/KFStallWeekPushView';
import { KFStallMgr, nameWithServerTag } from '../../KFStallMgr';

const { kfStallLastRank, kfStallGuildLastRank } = CmdKfRankType;

/** Last week's best players and guilds on the night market. */
export class KFStallWeekPushView extends view(KFStallWeekPushViewUI, eOpenRefId.kfStall) {
  protected override onInitUI(): void {
    const { ui } = this;
    const { players = [], guilds = [] } = KFStallMgr.it.weekTips ?? {};
    ui.lblTime.text = lastWeek('yyyy.MM.dd');
    ui.headPlayer.dataSource = players[0] ?? null;
    ui.headGuild.dataSource = guilds[0] ?? null;
    ui.headPlayer.rankType = kfStallLastRank;
    ui.headGuild.rankType = kfStallGuildLastRank;
    ui.headPlayer.clickHandler = () => this.choose(kfStallLastRank);
    ui.headGuild.clickHandler = () => this.choose(kfStallGuildLastRank);
    // Always open the players' ranking: no view shows the guilds' full ranking.
    ui.btnRank.clickHandler = () => pushView(ui.btnRank, 'StallRankNewView', { index: 1, rankType: kfStallLastRank });
    this.choose(kfStallLastRank);
  }

  private choose(rankType: CmdKfRankType): void {
    const { ui } = this;
    const { players = [], guilds = [] } = KFStallMgr.it.weekTips ?? {};
    const isPlayers = rankType === kfStallLastRank;
    const best = isPlayers ? players[0] : guilds[0]?.top1Player;
    const rows = isPlayers
      ? players.map((row) => ({ ...row, name: nameWithServerTag(row) }))
      : guilds.map((row) => ({ ...row, name: row.guildName }));
    ui.headPlayer.select = isPlayers;
    ui.headGuild.select = !isPlayers;
    ui.lblMidTitle.text = isPlayers ? Language.c104 : Language.stallBestGuilds;
    ui.lblBestN.text = [...(best?.playerName ?? '')].join('\n');
    ui.boxFemale.visible = best !== undefined && best !== null;
    if (best) void ui.boxFemale.wear(best.clothingRefIds);
    showLeaders(ui.list, rows);
  }
}
