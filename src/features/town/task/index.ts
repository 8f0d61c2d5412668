import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { taskRewardHandlers } from './after';
import { taskCtrlFn } from './badges';
import { DynamicTaskProxy } from './DynamicTaskProxy';
import { TaskProxy } from './TaskProxy';
import { taskWays } from './ways';

/** Main tasks, daily tasks and achievements, with reward boxes for points from tasks. */
export const taskFeature: Feature = {
  proxies: [TaskProxy, DynamicTaskProxy],
  ways: taskWays,
  badges: [taskCtrlFn],
  after: taskRewardHandlers,
  login: {
    [CmdCode.TaskInfoList]: { send: () => TaskProxy.re.requestLoginTaskInfo() },
    [CmdCode.DollarRewardInfo]: { send: () => TaskProxy.re.sendDollarRewardInfo() },
  },
  plug: () => void GetWayMgr.it.ends.set(eOpenRefId.makeMoney, () => TaskProxy.re.getMakeMoneyTask() === 0),
};
