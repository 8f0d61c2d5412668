import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { SevenDayActivityAllGiftViewUI } from '#ui/sevenDayGoals/SevenDayActivityAllGiftView';
import { createPointRewardRows } from './rows';

/** List of all rewards that players can claim for points of the seven-day activity. */
export class SevenDayActivityAllGiftView extends view(SevenDayActivityAllGiftViewUI, eOpenRefId.sevenDayActivity) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.SevenDayActivityActiveReward, CmdCode.ItemBc], this.updateUI);
  }

  protected override onInitUI(): void {
    bindActivity(this, CmdEnumActivityType.SevenDayActivity);
  }

  protected override updateUI(): void {
    this.ui.list.array = createPointRewardRows();
  }
}
