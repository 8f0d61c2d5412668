import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import { type Claim, showClaim } from '#kit/view/claim';
import { TaskState } from '#protocol/net';
import { WxFriendTaskItemUI } from '#ui/wxShare/WxFriendTaskItem';
import { type ShareTaskRef, WxShareMgr } from '../../WxShareMgr';
import { WxShareProxy } from '../../WxShareProxy';

const STATES: Partial<Record<TaskState, Claim['state']>> = {
  [TaskState.Achieved]: 'ready',
  [TaskState.Finished]: 'done',
};

/** What her friends have to reach for a reward. */
export class WxFriendTaskItem extends WxFriendTaskItemUI {
  override $varName = 'WxFriendTaskItem';

  set dataSource(row: ShareTaskRef | undefined) {
    if (!row) return;
    const { refId, count: goal, desc, reward } = row;
    const task = WxShareMgr.it.getShareTaskVO(refId);
    const state = STATES[task?.state ?? TaskState.UnAccepted] ?? 'open';
    this.lbDesc.text = desc;
    showClaim(this, {
      state,
      now: task?.count ?? 0,
      goal,
      rewards: ItemUtils.design2itemList(reward),
      take: () => WxShareProxy.re.sendCmdShareTaskReward(refId),
    });
    const isOpen = state === 'open';
    this.btnTake.disabled = isOpen;
    if (!isOpen) return;
    this.btnTake.visible = true;
    this.btnTake.label = Language.p905;
  }
}
