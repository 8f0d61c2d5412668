import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { NotifyName } from '#framework/facade/NotifyName';
import { CmdCode } from '#protocol/codes';
import { DyTalentTaskActivityProxy } from './DyTalentTaskActivityProxy';
import { PARTNER_TASK_POINTS } from './TalentTaskRules';

const { DynamicTaskInfoList, DynamicTaskInfoVobc, DynamicTaskReward, DynamicTaskActiveReward, FuncOpenBc } = CmdCode;
const NEWS = [
  DynamicTaskInfoList,
  DynamicTaskInfoVobc,
  DynamicTaskReward,
  DynamicTaskActiveReward,
  FuncOpenBc,
  NotifyName.DY_TALENT_TASK_UPDATE,
  'ACTIVITY_KNOWN',
] as const;

/** Badges of the partner task activities, by activity and task group. Hidden once the tasks have ended. */
export const dyTalentTaskCtrl = badges({
  fnId: eOpenRefId.talentRecruitTask,
  on: NEWS,
  items: [PARTNER_TASK_POINTS],
  lights: {
    '': () =>
      Object.fromEntries(
        DyTalentTaskActivityProxy.re.all.flatMap((record) => {
          const { activityId, activity } = record;
          const groups = Object.entries(record.refreshTaskGroupRedPoint());
          const all = [...groups, ['boxReward', record.getTalentRecruitTaskHasBoxReward()] as const];
          return all.map(([place, on]) => [`${activityId}.${place}`, on && !activity.isOver]);
        }),
      ),
  },
});

/** Badge on the partner recruiting page. Lit while the ongoing partner task activity has a claimable reward. */
export const recruitPageTaskBadges = badges({
  fnId: eOpenRefId.talentRecruit,
  on: NEWS,
  items: [PARTNER_TASK_POINTS],
  lights: { Task: () => DyTalentTaskActivityProxy.re.findFirstOpenActivity()?.hasReward ?? false },
});
