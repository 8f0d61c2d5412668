import { showRanks } from '#features/contests/rank/view/showRanks';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { SpokesmanRankDialogUI } from '#ui/spokesman/SpokesmanRankDialog';
import { SpokesmanProxy } from '../SpokesmanProxy';
import { ownWealthRow, wealthPointsOf, wealthRow } from './wealthRow';

/** Final wealth ranking of the previous term, which decided who is the spokesman now. */
export class SpokesmanRankDialog extends view(SpokesmanRankDialogUI) {
  protected override listens(): EventHandlers {
    return { [CmdCode.SpokesmanHistoryRank]: this.show };
  }

  protected override onInitUI(): void {
    const { re } = SpokesmanProxy;
    const time = longToNumber(re.historyVOs.find(({ cur }) => cur)?.time);
    void re.sendSpokesmanHistoryRank(time);
    this.ui.listRank.scrollBar.on('reachend', this, () => void re.sendSpokesmanHistoryRank(time, false));
  }

  /** Fills the ranking. Scores are plain numbers, because the column header already names the wealth points. */
  private show(): void {
    const own = SpokesmanProxy.re.getMyLastRank();
    showRanks(this.ui, {
      title: Language.lastWealthRank,
      type: Language.p250,
      rows: SpokesmanProxy.re.getLastRanks().map((row) => ({ ...wealthRow(row), score: wealthPointsOf(row) })),
      own: { ...ownWealthRow(own), score: wealthPointsOf(own) },
    });
  }
}
