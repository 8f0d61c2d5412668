import { ActivityProxy } from '#features/payments/monthCard/ActivityProxy';
import { eMonthCardType } from '#framework/enums/activities';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { MainlineMonthCardDialogUI } from '#ui/mainline/MainlineMonthCardDialog';

/**
 * Shows the two monthly cards that help in the story: the silver card makes steps cheaper, the gold card increases the
 * money that the player finds.
 */
export class MainlineMonthCardDialog extends view(MainlineMonthCardDialogUI) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.MonthlyCardBc, CmdCode.MonthlyCardInfo], this.updateUI);
  }

  /** Requests the money that each card has collected for the player, because every step can increase these amounts. */
  protected override onInitUI(): void {
    void ActivityProxy.re.sendMonthlyCardInfo();
  }

  protected override updateUI(): void {
    this.ui.silver.setData(eMonthCardType.silver);
    this.ui.gold.setData(eMonthCardType.gold);
  }
}
