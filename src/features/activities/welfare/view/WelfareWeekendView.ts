import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { WelfareWeekendViewUI } from '#ui/welfare/WelfareWeekendView';
import { WelfareProxy } from '../WelfareProxy';
import { WeekendRewardRefMgr } from '../WelfareRefs';

/** Weekend gifts for Saturday, Sunday and Monday. */
export class WelfareWeekendView extends view(WelfareWeekendViewUI, eOpenRefId.weekendReward) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.WeekendRewardInfo, CmdCode.WeekendRewardTake], this.showGifts);
  }

  /** Called each time the tab is selected. */
  protected override updateUI(): void {
    this.showGifts();
    void WelfareProxy.re.requestWeekendRewardInfo();
  }

  /** Shows this weekend's gifts. After the table's last weekend, the gifts of that weekend are repeated. */
  private showGifts(): void {
    const { it } = WeekendRewardRefMgr;
    const round = Math.min(WelfareProxy.re.weekendRound, it.maxRound);
    this.ui.list.array = it.getRefs().filter(({ refId }) => refId === round);
  }
}
