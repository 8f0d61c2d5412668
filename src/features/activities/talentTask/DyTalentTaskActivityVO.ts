import { ItemUtils } from '#data/item/ItemUtils';
import type { RowOf } from '#data/ref/table';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { DynamicTaskProxy } from '#features/town/task/DynamicTaskProxy';
import { type CmdTaskInfoVO, CmdTaskType, TaskState } from '#protocol/net';
import type { dyActiveRewardRef, dyTalentTaskRef } from './tables';

const { dynamicTalentType } = CmdTaskType;

type TaskRow = RowOf<typeof dyTalentTaskRef>;

/** Group of partner tasks, listed together in one tab of the view */
export interface PartnerTaskGroup {
  readonly activityId: string;
  readonly group: number;
  readonly groupName: string;
}

/** Activity with partner tasks: its tables and the player's progress. */
export class DyTalentTaskActivityVO {
  declare readonly activity: DynamicActivityVO;
  declare readonly boxes: readonly RowOf<typeof dyActiveRewardRef>[];
  declare readonly rows: readonly TaskRow[];

  get activityId(): string {
    return this.activity.activityId;
  }

  getTalentTaskRefById = (taskId: number): TaskRow | undefined => this.rows.find(({ id }) => id === taskId);

  /** Groups of tasks, in the order of the table. */
  getTaskGroupNameList(): PartnerTaskGroup[] {
    const groups = new Map(this.rows.map(({ group, groupName }) => [group, groupName]));
    return [...groups].map(([group, groupName]) => ({ activityId: this.activityId, group, groupName }));
  }

  /** Current tasks, with claimable rewards first. */
  get tasks(): { readonly info: CmdTaskInfoVO; readonly row: TaskRow }[] {
    const isReady = ({ state }: CmdTaskInfoVO): number => Number(state === TaskState.Achieved);
    return DynamicTaskProxy.re
      .getTaskInfoList(this.activityId, dynamicTalentType)
      .flatMap((info) => {
        const row = this.getTalentTaskRefById(info.taskRefId);
        return row ? { info, row } : [];
      })
      .sort((a, b) => isReady(b.info) - isReady(a.info) || a.row.id - b.row.id);
  }

  /** Returns whether each task group has a claimable reward, by group id. Doesn't change any badge. */
  refreshTaskGroupRedPoint(): Record<number, boolean> {
    const ready = this.tasks.filter(({ info }) => info.state === TaskState.Achieved).map(({ row }) => row.group);
    return Object.fromEntries(this.getTaskGroupNameList().map(({ group }) => [group, ready.includes(group)]));
  }

  getTalentRecruitTaskHasBoxReward(): boolean {
    return this.boxes.some(
      ({ activeRewardRefId, needActive }) =>
        !this.isTakePhaseReward(activeRewardRefId) && ItemUtils.isCostEnough(needActive),
    );
  }

  isTakePhaseReward = (activeRewardRefId: number): boolean =>
    DynamicTaskProxy.re.isTakePhaseReward(this.activityId, dynamicTalentType, activeRewardRefId);

  get hasReward(): boolean {
    return this.getTalentRecruitTaskHasBoxReward() || Object.values(this.refreshTaskGroupRedPoint()).includes(true);
  }
}
