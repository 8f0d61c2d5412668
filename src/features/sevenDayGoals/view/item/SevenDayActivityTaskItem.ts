import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { CLAIM_OF_TASK, showClaim } from '#kit/view/claim';
import { TaskState } from '#protocol/net';
import { SevenDayActivityTaskItemUI } from '#ui/sevenDayActivity/item/SevenDayActivityTaskItem';
import { SevenDayActivityDyProxy } from '../../SevenDayActivityDyProxy';
import type { GoalTask } from '../../SevenDayVO';

/** Something to do, and the points that it brings beside its rewards. */
export class SevenDayActivityTaskItem extends SevenDayActivityTaskItemUI {
  override $varName = 'SevenDayActivityTaskItem';

  set dataSource(row: GoalTask | undefined) {
    const { re } = SevenDayActivityDyProxy;
    const record = re.getSevenDayVO();
    if (!row || !record) return;
    const { sevenDayGoalTaskRefId: id, desc, finishCondition, reward, targetLocation } = row;
    const { state = TaskState.UnAccepted, progress = 0 } = record.getCmdCommonTaskInfo(id) ?? {};
    const isOver = record.getActivityTaskEndTime() <= 0;
    const gain = record.getRewardExceptScore(reward);
    this.lbDesc.text = desc;
    this.txtScore.text = `+${gain.score}`;
    showClaim(this, {
      state: CLAIM_OF_TASK[state],
      now: longToNumber(progress),
      goal: finishCondition.target,
      rewards: gain.reward,
      way: isOver || state !== TaskState.Accepted ? 0 : targetLocation,
      openLabel: isOver ? Language.p181 : Language.p342,
      take: () => re.sendCmdSevenDayActivityTaskRewardReqMsg(record.getActivityId(), id),
    });
  }
}
