import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import { showClaim } from '#kit/view/claim';
import { SevenDayActivityAllGiftItemUI } from '#ui/sevenDayActivity/item/SevenDayActivityAllGiftItem';
import { pointsFor } from '../../../task/TaskProxy';
import { SevenDayActivityDyProxy } from '../../SevenDayActivityDyProxy';
import type { GoalReward } from '../../SevenDayVO';

/** What so many points bring. */
export class SevenDayActivityAllGiftItem extends SevenDayActivityAllGiftItemUI {
  override $varName = 'SevenDayActivityAllGiftItem';

  set dataSource(row: GoalReward | undefined) {
    const { re } = SevenDayActivityDyProxy;
    const record = re.getSevenDayVO();
    if (!row || !record) return;
    const goal = pointsFor(row);
    this.lbDesc.text = `${Language.p648}${goal}`;
    showClaim(this, {
      state: record.isTakePhaseReward(row.refId) ? 'done' : record.canTakePhaseReward(row) ? 'ready' : 'open',
      now: record.score,
      goal,
      rewards: ItemUtils.design2itemList(row.reward),
      openLabel: Language.p200,
      take: () => re.sendCmdSevenDayActivityActiveRewardReqMsg(record.getActivityId(), row.refId),
    });
  }
}
