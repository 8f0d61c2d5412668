import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type Listens, on } from '#framework/facade/Bodies';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { SevenDayActivityAllGiftViewUI } from '#ui/sevenDayActivity/SevenDayActivityAllGiftView';
import { activityView } from '../../activity/view/activityView';
import { SevenDayActivityDyProxy } from '../SevenDayActivityDyProxy';
import type { GoalReward } from '../SevenDayVO';

/** All that the points of the first days bring; what was taken comes last. */
export class SevenDayActivityAllGiftView extends view(SevenDayActivityAllGiftViewUI, eOpenRefId.sevenDayActivity) {
  protected override listens(): Listens {
    return on([CmdCode.SevenDayActivityActiveReward, CmdCode.ItemBc], this.updateUI);
  }

  protected override onInitUI(): void {
    activityView(this, CmdEnumActivityType.SevenDayActivity);
  }

  protected override updateUI(): void {
    const record = SevenDayActivityDyProxy.re.getSevenDayVO();
    const isTaken = ({ refId }: GoalReward): number => (record?.isTakePhaseReward(refId) ? 1 : 0);
    this.ui.list.array = [...(record?.getSevenDayActiveRewardRefs() ?? [])].sort(
      (a, b) => isTaken(a) - isTaken(b) || a.refId - b.refId,
    );
  }
}
