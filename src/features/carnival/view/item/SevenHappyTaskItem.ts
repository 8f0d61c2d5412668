import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { CLAIM_OF_TASK, showClaim } from '#kit/view/claim';
import { SevenHappyWelfareItemUI } from '#ui/sevenHappy/item/SevenHappyWelfareItem';
import { SevenHappyProxy } from '../../SevenHappyProxy';
import type { SevenHappyTaskVO } from '../../SevenHappyVO';

/** Something to do during the carnival. */
export class SevenHappyTaskItem extends SevenHappyWelfareItemUI {
  override $varName = 'SevenHappyTaskItem';

  set dataSource(task: SevenHappyTaskVO | undefined) {
    const { re } = SevenHappyProxy;
    const record = re.sevenHappyVO;
    if (!task || !record) return;
    const { data, ref } = task;
    this.lbDesc.text = ref.desc;
    showClaim(this, {
      state: CLAIM_OF_TASK[data.state],
      now: longToNumber(data.progress),
      goal: ref.finishCondition.target,
      rewards: ItemUtils.design2itemList(ref.reward),
      ...(record.isOver ? { openLabel: Language.p181 } : { way: ref.targetLocation }),
      take: () => re.sendCmdSevenHappyTakeTaskRewardReqMsg(record.dynamicVO.activityId, data.taskRefId),
    });
  }
}
