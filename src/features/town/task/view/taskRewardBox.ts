import { colour } from '#assets/art/tokens';
import { ItemUtils } from '#data/item/ItemUtils';
import { markup } from '#engine/text/markup';
import { Language } from '#framework/Language';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import type { CmdTaskType } from '#protocol/net';
import { TaskProxy } from '../TaskProxy';
import type { ActiveRewardRef } from '../TaskRefs';
import type { PointGoal } from './showGoalBoxes';

/** Creates the data of a reward box that opens with points from tasks of this type. */
export const taskRewardBox = (type: CmdTaskType, row: ActiveRewardRef): PointGoal =>
  createPointGoal(row, TaskProxy.re.isTakePhaseReward(type, row.activeRewardRefId), () =>
    TaskProxy.re.requestTaskActiveReward(type, row.activeRewardRefId),
  );

/** Creates the data of a reward box that opens when the player has the number of points in `needActive`. */
export function createPointGoal(
  { needActive, reward }: Pick<ActiveRewardRef, 'needActive' | 'reward'>,
  isTaken: boolean,
  take: PointGoal['take'],
): PointGoal {
  const [need] = ItemUtils.design2itemList(needActive);
  const isReached = !!need && need.getBagCount() >= need.count;
  const drawsOne = ItemUtils.design2itemList(reward).some(({ rewardGroup }) => rewardGroup);
  const count = HtmlTextUtil.color(need?.count ?? 0, colour.good);
  return {
    need: need?.count ?? 0,
    state: isTaken ? 'done' : isReached ? 'ready' : 'open',
    rewards: ItemUtils.getPreviewItem(reward),
    condition: markup`${HtmlTextUtil.format(Language.Lang.lb76, count)}${need?.itemName ?? ''}${drawsOne ? Language.drawsOne : ''}`,
    take,
  };
}
