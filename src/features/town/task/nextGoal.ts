import { PlayerIdentityRefTaskMgr } from '#data/ref/tables/PlayerRefs';
import type { Node } from '#engine/Node';
import { DollarRewardRefMgr } from '#features/business/building/BuildingRefs';
import {
  canClaimMoneyTarget,
  moneyProgressText as moneyText,
  openMoneyTargets,
} from '#features/town/makeMoney/targets';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { pushView } from '#kit/view/tap';
import { CmdTaskType, TaskState } from '#protocol/net';
import { TaskProxy } from './TaskProxy';
import { taskProgressText } from './taskProgressText';

/** Task or money target (an amount to earn) that the task bar in the main city shows. */
export interface NextGoal {
  readonly heading: string;
  readonly text: string;
  readonly progress: string;
  readonly isReady: boolean;
  open(control: Node): void;
}

/** Finds the goal for the main city's task bar: a main task, else a social rank task, else a money target. */
export const nextGoal = (): NextGoal | null => mainTask() ?? gradeTask() ?? moneyTarget();

function mainTask(): NextGoal | null {
  const task = TaskProxy.re.getMainTask();
  if (!task) return null;
  const { info, row } = task;
  // `desc` has the form "heading.task".
  const [heading = '', text = heading] = row.desc.split('.');
  return {
    heading: Language.mainTask,
    text,
    progress: taskProgressText(info, row),
    isReady: info.state === TaskState.Achieved,
    open: (control) => pushView(control, 'MainTaskDialogView'),
  };
}

function gradeTask(): NextGoal | null {
  const tasks = TaskProxy.re.getTaskInfoList(CmdTaskType.identityTask);
  const due = [TaskState.Achieved, TaskState.Accepted].flatMap((state) =>
    tasks.filter((task) => task.state === state),
  )[0];
  const row = due && PlayerIdentityRefTaskMgr.it.getPlayerIdentityRefTaskById(due.taskRefId);
  if (!row || gameHooks.functionClosed(eOpenRefId.industryLevel)) return null;
  return {
    heading: Language.gradeTask,
    text: row.desc,
    progress: `${MathUtil.brief(due.progress)}/${MathUtil.brief(row.count)}`,
    isReady: due.state === TaskState.Achieved,
    open: (control) => pushView(control, 'IdentityPreView'),
  };
}

function moneyTarget(): NextGoal | null {
  const row = DollarRewardRefMgr.it.getDollarRewardRefById(TaskProxy.re.getMakeMoneyTask());
  if (!row || gameHooks.functionClosed(eOpenRefId.makeMoney)) return null;
  return {
    heading: Language.moneyTarget,
    text: row.desc,
    progress: moneyText(row),
    isReady: canClaimMoneyTarget(row),
    open: openMoneyTargets,
  };
}
