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

/** What she ran short of is often dear to her at that moment: she sees the offer when she is back on the street. */
async function offer(gift: LimitGiftVO): Promise<void> {
  const show = (): void => {
    const index = LimitGiftProxy.re.gifts.indexOf(gift);
    if (index < 0 || gameHooks.hideRecharge()) return;
    DialogViewManager.ins().pushWithPriority(DialogViewManager.PriorityLimitGift, 'LimitGiftDialog', [index]);
  };
  // The ways to get more may still be opening.
  await ViewMgr.it.idle();
  // Whoever looks at the others sees it appear among them.
  if (!ViewMgr.it.getMediator('LimitGiftDialog')) whenOnStreet(show, 'LimitGiftDialog');
}

export const limitGiftFeature: Feature = {
  proxies: [LimitGiftProxy],
  ways: { [eOpenRefId.limitGift]: 'LimitGiftDialog' },
  login: { [CmdCode.LimitGiftInfo]: { send: () => LimitGiftProxy.re.sendLimitGiftInfoReq() } },
  after: {
    [CmdCode.LimitGiftBc]({ opened, bought }) {
      if (bought) showReward(ItemUtils.design2itemList(bought.reward));
      else if (opened) void offer(opened);
    },
    [CmdCode.LimitGiftBuy]: showAnswerReward,
  },
};
