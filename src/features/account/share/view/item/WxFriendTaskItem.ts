import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import { CLAIM_STATES, showClaim } from '#kit/view/claim';
import { TaskState } from '#protocol/net';
import { WxFriendTaskItemUI } from '#ui/share/item/WxFriendTaskItem';
import { type ShareTaskRef, WxShareMgr } from '../../WxShareMgr';
import { WxShareProxy } from '../../WxShareProxy';

/** Task that rewards the player for the combined progress of all invited friends. */
export class WxFriendTaskItem extends WxFriendTaskItemUI {
  set dataSource(row: ShareTaskRef) {
    const { refId, count: goal, desc, reward } = row;
    const task = WxShareMgr.it.getShareTaskVO(refId);
    this.lbDesc.text = desc;
    showClaim(this, {
      state: CLAIM_STATES[task?.state ?? TaskState.UnAccepted],
      now: task?.count ?? 0,
      goal,
      rewards: ItemUtils.design2itemList(reward),
      openLabel: Language.p905,
      take: () => WxShareProxy.re.sendCmdShareTaskReward(refId),
    });
  }
}
