import { ItemUtils } from '#data/item/ItemUtils';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward, showReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { whenOnStreet } from '#platform/notice/whenOnStreet';
import { CmdCode } from '#protocol/codes';
import { LimitGiftProxy } from './LimitGiftProxy';
import type { LimitGiftVO } from './LimitGiftVO';

/** Shows a newly offered pack once the player is back in the main city, to avoid interrupting the player. */
async function offerGift(gift: LimitGiftVO): Promise<void> {
  const show = (): void => {
    const index = LimitGiftProxy.re.gifts.indexOf(gift);
    if (index < 0 || gameHooks.hideRecharge()) return;
    DialogViewManager.ins().pushWithPriority(DialogViewManager.PriorityLimitGift, 'LimitGiftDialog', [index]);
  };
  // Wait, because the dialog that shows where to get the missing item may still be opening.
  await ViewMgr.it.idle();
  // If `LimitGiftDialog` is already open, it adds the new pack to its list.
  if (!ViewMgr.it.getMediator('LimitGiftDialog')) whenOnStreet(show, 'LimitGiftDialog');
}

/** Packs that are on offer for a short time after an event, such as when the player lacks an item. */
export const limitGiftFeature: Feature = {
  proxies: [LimitGiftProxy],
  ways: { [eOpenRefId.limitGift]: 'LimitGiftDialog' },
  login: { [CmdCode.LimitGiftInfo]: { send: () => LimitGiftProxy.re.sendLimitGiftInfoReq() } },
  after: {
    [CmdCode.LimitGiftBc]({ opened, bought }) {
      if (bought) showReward(ItemUtils.design2itemList(bought.reward));
      else if (opened) void offerGift(opened);
    },
    [CmdCode.LimitGiftBuy]: showAnswerReward,
  },
};
