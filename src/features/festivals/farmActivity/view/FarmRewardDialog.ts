import { ItemUtils } from '#data/item/ItemUtils';
import { giftOf } from '#features/activities/activity/RowRules';
import { RecordPage } from '#features/activities/activity/view/RecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type Listens, on } from '#framework/facade/Bodies';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import type { Deal, Pack } from '#kit/view/pack';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { FarmRewardDialogUI } from '#ui/farmActivity/FarmRewardDialog';
import { isOver } from '../calls';
import { FarmActivityProxy, type HarvestContest } from '../FarmActivityProxy';

type Gift = ReturnType<typeof giftOf<HarvestContest['packs'][number]>>;

/** Packs for the harvest: for money, for things, for what she paid today, or for nothing. */
export class FarmRewardDialog extends view(FarmRewardDialogUI, eOpenRefId.farmActivity, RecordPage) {
  protected readonly records = FarmActivityProxy.re.records;

  protected override listens(): Listens {
    return { ...super.listens(), ...on([CmdCode.PlayerBc], this.updateUI) };
  }

  protected override show(contest: HarvestContest): void {
    this.ui.list.array = contest.packs.map(giftOf).map(
      (gift): Pack => ({
        name: gift.name,
        rewards: ItemUtils.design2itemList(gift.reward),
        left: Math.max(0, gift.most - contest.gifts.of(gift.refId)),
        limit: Language.p650,
        asks: 'howMany',
        ...(isOver(contest) && { locked: Language.p510 }),
        ...dealOf(gift, contest.activity.activityId),
      }),
    );
  }
}

function dealOf({ charge, refId, price, productId }: Gift, activityId: string): Deal {
  if (productId > 0) return { price: { product: productId, payType: CmdPayType.FarmActivityType, refId } };
  return {
    price: price ? { items: ItemUtils.design2itemList(price) } : charge > 0 ? { charge } : 'free',
    buy: (count) => FarmActivityProxy.re.sendFarmActivityBuyGift(activityId, refId, count),
  };
}
