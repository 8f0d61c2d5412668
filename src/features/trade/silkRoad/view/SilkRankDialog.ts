import { loadPlayerClothes } from '#features/contests/rank/clothesOf';
import { createOwnEntry } from '#features/contests/rank/view/ranked';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { bindRankPage, type RankingData, type RankingRow, type RankingTab } from '#kit/view/bindRankPage';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdRankDataInfo } from '#protocol/net';
import { SilkRankDialogUI } from '#ui/silkRoad/SilkRankDialog';
import { SilkRoadProxy } from '../SilkRoadProxy';

const scoreOf = (score: number | bigint): string => MathUtil.brief(longToNumber(score));

const leader = (row: CmdRankDataInfo, index: number): RankingRow => ({
  place: index + 1,
  playerId: row.playerId,
  name: row.playerName,
  personality: row.playerPersonality,
  vipLevel: row.vipLevel,
  score: scoreOf(row.playerScore),
  clothes: () => loadPlayerClothes(row.playerId),
});

/** Player rankings by the caravans' trade profit, for this week and last week. */
export class SilkRankDialog extends view(SilkRankDialogUI) {
  private isLast = false;

  protected override listens(): EventHandlers {
    return { [CmdCode.SilkRoadProfitRank]: this.showMore };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.timeLine.untilMonday();
    ui.tab.visible = false;
    ui.btnReward.clickHandler = () => pushView(ui.btnReward, 'SilkRankRewardDialog');
    ui.list.scrollBar.on('reachend', this, () => void SilkRoadProxy.re.sendSilkRoadProfitRank(this.isLast));
    void this.load();
  }

  /** Loads the rankings. Adds a tab for last week only if last week's ranking has entries. */
  private async load(): Promise<void> {
    const { re } = SilkRoadProxy;
    await re.sendSilkRoadProfitRank(true, true);
    if (this.ui.destroyed) return;
    const kind = (label: string, isLast: boolean): RankingTab => ({
      label,
      load: async () => {
        this.isLast = isLast;
        await re.sendSilkRoadProfitRank(isLast, true);
        return this.board;
      },
    });
    const weeks = [kind(Language.w27, false), kind(Language.w28, true)];
    bindRankPage(this.ui, re.getRankInfos(true).length > 0 ? weeks : weeks.slice(0, 1));
  }

  private get board(): RankingData {
    const { re } = SilkRoadProxy;
    const own = re.getMyRank(this.isLast);
    return {
      rows: re.getRankInfos(this.isLast).map(leader),
      own: createOwnEntry(own?.myRank ?? 0, scoreOf(own?.myScore ?? 0)),
    };
  }

  /** Adds the next page of the ranking to the list. `load` shows the first page. */
  private showMore(): void {
    const { list } = this.ui;
    const { rows } = this.board;
    if (list.length > 0 && rows.length > list.length) list.array = rows;
  }
}
