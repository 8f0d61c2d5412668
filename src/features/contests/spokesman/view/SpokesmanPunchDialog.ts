/*
 * Announces who won the last term and for which period. The name and figure come from the history
 * already in the proxy, while the leaders are requested and fill the list when the reply arrives.
 */
import type { EventHandlers } from '#framework/facade/EventMap';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { showLeaders } from '#kit/view/showLeaders';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { SpokesmanPunchDialogUI } from '#ui/spokesman/SpokesmanPunchDialog';
import { SpokesmanProxy } from '../SpokesmanProxy';
import { termStart } from '../termStart';

const SHOWN = 3;

/** Announces a newly named spokesman, with the top three of the wealth ranking. */
export class SpokesmanPunchDialog extends view(SpokesmanPunchDialogUI) {
  protected override listens(): EventHandlers {
    return { [CmdCode.SpokesmanHistoryRank]: this.show };
  }

  protected override onInitUI(): void {
    const { btnRank, lbTime, lbName, boxRole } = this.ui;
    btnRank.clickHandler = () => {
      pushView(btnRank, 'SpokesmanRankDialog');
      this.destroy();
    };
    const { lastHistoryVO, historyVOs } = SpokesmanProxy.re;
    // Falls back on the last entry of the history if no latest term is set. With neither, the
    // dialog stays without a name and sends no request.
    const term = lastHistoryVO ?? historyVOs.at(-1);
    if (!term) return;
    const time = longToNumber(term.time);
    // The stored time is the end of the term, so the start is derived from it: a settlement on 1
    // May gives 15 April, and one on 15 May gives 1 May.
    lbTime.text = TimerUtils.period(termStart(time), time, 'yyyy-MM-dd', ' - ');
    lbName.text = term.playerInfo?.playerName ?? '';
    void boxRole.wear(term.playerInfo?.clothingRefIds ?? []);
    void SpokesmanProxy.re.sendSpokesmanHistoryRank(time);
  }

  /**
   * Runs when the requested ranking arrives. A ranking with fewer than three players gives a
   * shorter list.
   */
  private show(): void {
    const first = SpokesmanProxy.re.getLastRanks().slice(0, SHOWN);
    showLeaders(
      this.ui.list,
      first.map(({ rank, playerInfo, score }) => ({ rank, name: playerInfo?.playerName ?? '', score })),
    );
  }
}
