import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { NotifyName } from '#framework/facade/NotifyName';
import { CmdCode } from '#protocol/codes';
import { DyTalentTaskActivityProxy } from './DyTalentTaskActivityProxy';
import { TASK_POINTS } from './TalentTaskRules';

const { DynamicTaskInfoList, DynamicTaskInfoVobc, DynamicTaskReward, DynamicTaskActiveReward, FuncOpenBc } = CmdCode;
const NEWS = [
  DynamicTaskInfoList,
  DynamicTaskInfoVobc,
  DynamicTaskReward,
  DynamicTaskActiveReward,
  FuncOpenBc,
  NotifyName.DY_TALENT_TASK_UPDATE,
] as const;

/** By activity, then by group of tasks. */
export const dyTalentTaskCtrl = badges({
  fnId: eOpenRefId.talentRecruitTask,
  on: NEWS,
  items: [TASK_POINTS],
  lights: {
    '': () =>
      Object.fromEntries(
        DyTalentTaskActivityProxy.re.all.flatMap((record) => [
          ...Object.entries(record.refreshTaskGroupRedPoint()).map(([group, on]) => [
            `${record.activityId}.${group}`,
            on,
          ]),
          [`${record.activityId}.boxReward`, record.getTalentRecruitTaskHasBoxReward()],
        ]),
      ),
  },
});

/** On the recruit page. Of several activities the last one decides. */
export const recruitPageTaskCtrl = badges({
  fnId: eOpenRefId.talentRecruit,
  on: NEWS,
  items: [TASK_POINTS],
  lights: { Task: () => DyTalentTaskActivityProxy.re.all.at(-1)?.hasReward ?? false },
});
