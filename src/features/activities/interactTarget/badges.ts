import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { InteractTargetMgr } from './InteractTargetMgr';

const { TaskInfoList, TaskInfoVobc, TaskReward } = CmdCode;

/** Badge of the goals for players from level 30 on. Lit while a reward can be claimed. */
export const interactTargetCtrlFn = badges({
  fnId: eOpenRefId.interactTarget,
  on: [TaskInfoList, TaskInfoVobc, TaskReward],
  lights: { '': () => InteractTargetMgr.it.hasReward },
});
