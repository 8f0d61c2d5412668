import { badges } from '#data/redpoint/badges';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType } from '#protocol/net';
import { TaskProxy } from './TaskProxy';

const { TaskInfoList, TaskInfoVobc, TaskReward, TaskOnceReward, TaskActiveReward } = CmdCode;

/** Badges (red dots) on the tabs of the task view, and on the view's icon in the main city. */
export const taskCtrlFn = badges({
  fnId: eOpenRefId.achieve,
  on: [TaskInfoList, TaskInfoVobc, TaskReward, TaskOnceReward, TaskActiveReward],
  items: [eCURRENCY_INITIAL_TYPE.DAILY_POINT, eCURRENCY_INITIAL_TYPE.ACHIEVEMENT_POINT],
  lights: {
    [RPPath.TASK_TAB_DAILY]: () => TaskProxy.re.hasReward(CmdTaskType.dailyType),
    [RPPath.TASK_TAB_ACHIEVEMENT]: () => TaskProxy.re.hasReward(CmdTaskType.achievementType),
  },
});
