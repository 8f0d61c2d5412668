import { ActivityProxy } from '#features/payments/monthCard/ActivityProxy';
import { eMonthCardType } from '#framework/enums/activities';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { MainlineMonthCardDialogUI } from '#ui/mainline/MainlineMonthCardDialog';

/** Shows the monthly cards that help in the story: silver makes steps cheaper, gold increases the money found. */
export class MainlineMonthCardDialog extends view(MainlineMonthCardDialogUI) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.MonthlyCardBc, CmdCode.MonthlyCardInfo], this.updateUI);
  }

  /** Requests the current amounts of collected money, because every step in the story can increase them. */
  protected override onInitUI(): void {
    void ActivityProxy.re.sendMonthlyCardInfo();
  }

  protected override updateUI(): void {
    this.ui.silver.setData(eMonthCardType.silver);
    this.ui.gold.setData(eMonthCardType.gold);
  }
}
