import { type DrawGesture, drawClothes } from '#features/draws/wishTree/drawn';
import { DressViewType } from '#features/wardrobe/dress/DressUtil';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { DynamicLotteryTimes } from '#protocol/net';
import { LimitLotteryProxy } from './LimitLotteryProxy';

/** Draws in the clothes lottery and shows the prizes. With `stroke`, first waits until the player has swiped. */
export function drawLottery(activityId: string, kind: DynamicLotteryTimes, stroke?: DrawGesture): Promise<boolean> {
  const isTen = kind === DynamicLotteryTimes.TEN_TIMES;
  const { PriorityWishTreeDressDetail } = DialogViewManager;
  return drawClothes(() => LimitLotteryProxy.re.sendLimitLottery(activityId, kind), stroke, {
    type: DressViewType.LimitLottery,
    isTen,
    isListed: true,
    showAll(items) {
      const args = [items, null, null, !isTen] as const;
      DialogViewManager.ins().pushWithPriority(PriorityWishTreeDressDetail, 'LimitLotteryDressDetailDialog', args);
    },
  });
}
