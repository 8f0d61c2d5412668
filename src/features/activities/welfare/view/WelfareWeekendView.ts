import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { WelfareWeekendViewUI } from '#ui/welfare/WelfareWeekendView';
import { WelfareProxy } from '../WelfareProxy';
import { WeekendRewardRefMgr } from '../WelfareRefs';

/** A gift for Saturday, one for Sunday and one for Monday. */
export class WelfareWeekendView extends view(WelfareWeekendViewUI, eOpenRefId.weekendReward) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.WeekendRewardInfo, CmdCode.WeekendRewardTake], this.showGifts);
  }

  /** Each time its tab is chosen. */
  protected override updateUI(): void {
    this.showGifts();
    void WelfareProxy.re.requestWeekendRewardInfo();
  }

  /** Rounds beyond the last one repeat it. */
  private showGifts(): void {
    const { it } = WeekendRewardRefMgr;
    const round = Math.min(WelfareProxy.re.weekendRound, it.maxRound);
    this.ui.list.array = it.getRefs().filter(({ refId }) => refId === round);
  }
}
