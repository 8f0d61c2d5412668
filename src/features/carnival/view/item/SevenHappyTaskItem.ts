import { ItemUtils } from '#data/item/ItemUtils';
import { longToNumber } from '#framework/util/longToNumber';
import { CLAIM_OF_TASK, showClaim } from '#kit/view/claim';
import { SevenHappyWelfareItemUI } from '#ui/sevenHappy/item/SevenHappyWelfareItem';
import { SevenHappyProxy } from '../../SevenHappyProxy';
import type { SevenHappyTaskVO } from '../../SevenHappyVO';

/** Something to do during the carnival. */
export class SevenHappyTaskItem extends SevenHappyWelfareItemUI {
  override $varName = 'SevenHappyTaskItem';

  set dataSource(task: SevenHappyTaskVO | undefined) {
    if (!task) return;
    const { data, ref } = task;
    const { re } = SevenHappyProxy;
    this.lbDesc.text = ref.desc;
    showClaim(this, {
      state: CLAIM_OF_TASK[data.state],
      now: longToNumber(data.progress),
      goal: ref.finishCondition.target,
      rewards: ItemUtils.design2itemList(ref.reward),
      way: ref.targetLocation,
      take: () => re.sendCmdSevenHappyTakeTaskRewardReqMsg(re.sevenHappyVO?.dynamicVO.activityId ?? '', data.taskRefId),
    });
  }
}
