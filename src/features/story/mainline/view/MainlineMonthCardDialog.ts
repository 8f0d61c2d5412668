import { ActivityProxy } from '#features/payments/monthCard/ActivityProxy';
import { eMonthCardType } from '#framework/enums/activities';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { MainlineMonthCardDialogUI } from '#ui/mainline/MainlineMonthCardDialog';

/** The two monthly cards that help in the story: silver makes steps cheaper, gold increases the money found. */
export class MainlineMonthCardDialog extends view(MainlineMonthCardDialogUI) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.MonthlyCardBc, CmdCode.MonthlyCardInfo], this.updateUI);
  }

  /** Refreshes the gold that the cards have accumulated, since each step adds to it. */
  protected override onInitUI(): void {
    void ActivityProxy.re.sendMonthlyCardInfo();
  }

  protected override updateUI(): void {
    this.ui.silver.setData(eMonthCardType.silver);
    this.ui.gold.setData(eMonthCardType.gold);
  }
}
