import type { CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { clothesOf } from '#features/contests/rank/clothesOf';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { ownRankEntry, rankEntryOf } from '#features/contests/rank/view/ranked';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import type { RankEntry } from '#kit/cell/RankRow';
import { bindRankPage, type RankingData } from '#kit/view/bindRankPage';
import { AccountManager } from '#platform/login/AccountManager';
import { CmdKfRankType, CmdRankType } from '#protocol/net';
import { StallRankNewViewUI } from '#ui/stall/StallRankNewView';
import { KFStallMgr, serverTag } from '../KFStallMgr';
import { KFStallProxy } from '../KFStallProxy';
import { StallProxy } from '../StallProxy';

interface RankSelection {
  /** Selected tab: 0 for the streets, 1 for the night market. */
  readonly index?: number;
  readonly rankType?: number;
}

/** Ranking types of the streets and of the night market, each for this week and the last. */
const BOARDS = [
  [CmdRankType.stallRank, CmdRankType.stallLastRank],
  [CmdKfRankType.kfStallRank, CmdKfRankType.kfStallLastRank],
] as const;
const NIGHT = 1;

/** Weekly player rankings by income from stalls. */
export class StallRankNewView extends view(StallRankNewViewUI)<RankSelection | undefined> {
  /** 0 for this week, 1 for last week. */
  private period = 0;

  protected override onInitUI(): void {
    const { ui } = this;
    const { index = 0, rankType = 0 } = this.args ?? {};
    this.period = Math.max(0, (BOARDS[index] ?? []).indexOf(rankType as never));
    const kinds = [Language.c105, Language.c106].map((label, place) => ({ label, load: () => this.load(place) }));
    const reload = bindRankPage(ui, kinds, index);
    for (const [period, button] of [ui.btnNow, ui.btnLast].entries()) {
      button.label = period === 0 ? Language.c107 : Language.c109;
      button.clickHandler = () => {
        this.period = period;
        void reload();
      };
    }
  }

  private async load(place: number): Promise<RankingData> {
    const { ui } = this;
    const type = BOARDS[place]![this.period]!;
    ui.btnNow.skin = `ui/kit/small${this.period === 0 ? 'Violet' : 'Plain'}.png`;
    ui.btnLast.skin = `ui/kit/small${this.period === 1 ? 'Violet' : 'Plain'}.png`;
    if (place === NIGHT) await KFStallProxy.re.sendKFStallRankInfo(type);
    else await StallProxy.re.sendStallRankInfo(type);
    const rows = KFStallMgr.it.getRank(type);
    const own = ownRankEntry(RankProxy.re.myRankVO(type));
    return {
      rows: rows.map((row) => ({
        ...toRankRow(row, place),
        clothes: () => clothesOf(row),
      })),
      own: { ...own, ...(place === NIGHT && { title: serverTag(AccountManager.it.getLoginServer()?.id ?? 0) }) },
    };
  }
}

/** Converts a player's ranking entry to a list row. On the night market, the row's title is the player's server. */
const toRankRow = (row: CommonRankVO, place: number): RankEntry => ({
  ...rankEntryOf(row),
  ...(place === NIGHT && { title: serverTag(row.getServerId()) }),
});
