import { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import { longToNumber } from '#framework/util/longToNumber';
import { topLayerCentre } from '#kit/reward/flyToCounters';
import { ItemCountChangedFlyItem } from '#kit/tips/ItemCountChangedFlyItem';
import { CLAIM_STATES, type ClaimableReward, showClaim } from '#kit/view/claim';
import type { CmdTaskInfoVO } from '#protocol/net';
import type { EasyPassWeeklyTaskItemUI } from '#ui/easyPass/item/EasyPassWeeklyTaskItem';
import { PASS_EXP } from '../EasyPassRules';
import type { PassTaskRow } from '../PassSeason';

/** Task of the season pass, with all data that its list item shows. */
export interface PassTask {
  readonly info: CmdTaskInfoVO;
  readonly row: PassTaskRow;
  /** Whether the play phase has ended, so that the task can no longer be completed. */
  readonly isOver: boolean;
  /** Progress bar of the pass level. When a reward is claimed, the experience icon flies to this bar. */
  readonly gauge: Node;
  take: ClaimableReward['take'];
}

type Row = Pick<EasyPassWeeklyTaskItemUI, 'lbDesc' | 'bar' | 'lbProgress' | 'listItem' | 'btnTake' | 'imgDone'>;

/** Shows a task of the season pass, with its progress and reward, in a list item. */
export function showPassTask(cell: Row, { info: { state, progress }, row, isOver, gauge, take }: PassTask): void {
  cell.lbDesc.text = row.desc;
  showClaim(cell, {
    state: CLAIM_STATES[state],
    now: longToNumber(progress),
    goal: row.finishCondition.target,
    rewards: [new ItemVO(PASS_EXP, row.reward)],
    way: row.targetLocation,
    isOver,
    async take() {
      const way = [topLayerCentre(cell.listItem), topLayerCentre(gauge)] as const;
      await take();
      new ItemCountChangedFlyItem().flyDirectly(PASS_EXP, row.reward, ...way);
    },
  });
}
