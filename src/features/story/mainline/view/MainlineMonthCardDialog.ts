import { ActivityProxy } from '#features/payments/monthCard/ActivityProxy';
import { eMonthCardType } from '#framework/enums/activities';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { MainlineMonthCardDialogUI } from '#ui/mainline/MainlineMonthCardDialog';

/** The two cards that help her along the story. */
export class MainlineMonthCardDialog extends view(MainlineMonthCardDialogUI) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.MonthlyCardBc, CmdCode.MonthlyCardInfo], this.updateUI);
  }

  /** Each step adds to what they would have saved. */
  protected override onInitUI(): void {
    void ActivityProxy.re.sendMonthlyCardInfo();
  }

  protected override updateUI(): void {
    this.ui.silver.setData(eMonthCardType.silver);
    this.ui.gold.setData(eMonthCardType.gold);
  }
}
