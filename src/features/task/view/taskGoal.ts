import { colour } from '#assets/art/tokens';
import { ItemUtils } from '#data/item/ItemUtils';
import { markup } from '#engine/text/markup';
import { Language } from '#framework/Language';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import type { CmdTaskType } from '#protocol/net';
import { TaskProxy } from '../TaskProxy';
import type { ActiveRewardRef } from '../TaskRefs';
import type { Goal } from './goalBoxes';

/** A box that the points of a kind of task open. */
export function taskGoal(type: CmdTaskType, row: ActiveRewardRef): Goal {
  const id = row.activeRewardRefId;
  const [need] = ItemUtils.design2itemList(row.needActive);
  const isReached = !!need && need.getBagCount() >= need.count;
  const count = HtmlTextUtil.color(need?.count ?? 0, colour.good);
  return {
    need: need?.count ?? 0,
    state: TaskProxy.re.isTakePhaseReward(type, id) ? 'done' : isReached ? 'ready' : 'open',
    rewards: ItemUtils.design2itemList(row.reward),
    condition: markup`${HtmlTextUtil.format(Language.Lang.lb76, count)}${need?.itemName ?? ''}`,
    take: () => TaskProxy.re.requestTaskActiveReward(type, id),
  };
}
