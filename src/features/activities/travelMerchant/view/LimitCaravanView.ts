import { ItemUtils } from '#data/item/ItemUtils';
import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { Day } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { EventCenter } from '#framework/facade/EventCenter';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { bindPager } from '#kit/view/bindPager';
import { showOffer } from '#kit/view/offer';
import { findProductPrice, type PackPrice } from '#kit/view/pack';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import { LimitCaravanViewUI } from '#ui/travelMerchant/LimitCaravanView';
import { limitCaravanCtrl } from '../badges';
import { TravelMerchantProxy } from '../TravelMerchantProxy';
import { GIFT_TYPE_MONEY, type MerchantGift } from '../TravelMerchantRules';

const { TravelMerchant } = CmdEnumActivityType;
const DISCOUNT_SCALE = 10_000;

/** The travelling merchant with today's packs, shown one at a time. */
export class LimitCaravanView extends activityPage(LimitCaravanViewUI, TravelMerchant, eOpenRefId.limitCaravan) {
  private activityId = '';
  private gifts: readonly MerchantGift[] = [];
  private gift!: MerchantGift;

  protected override listens(): EventHandlers {
    const { TravelMerchantGiftBuy, TravelMerchantGiftBuyBc, TravelMerchantGiftInfo } = CmdCode;
    return {
      ...onAny([TravelMerchantGiftBuy, TravelMerchantGiftBuyBc, TravelMerchantGiftInfo], () => this.show(this.gift)),
      // Close the view when the merchant's visit ends, which can be before the activity closes.
      ACTIVITY_KNOWN: () => {
        if (!TravelMerchantProxy.re.records.ongoing) this.leave();
      },
    };
  }

  protected override onInitUI(): void {
    // Prefer the ongoing visit: the activity of an earlier visit may still be in the list.
    const { ongoing } = TravelMerchantProxy.re.records;
    const activity = bindActivity(this, ongoing?.activity.activityId ?? TravelMerchant, Language.t25);
    if (!activity) return;
    this.activityId = activity.activityId;
    const { go } = bindPager(
      this.ui,
      () => this.gifts,
      (gift) => this.show(gift),
    );
    this.showTodaysPacks(go);
  }

  /** Shows today's packs, and the new ones at midnight. Closes the view if there are none. */
  private showTodaysPacks(go: (gift: MerchantGift) => void): void {
    this.gifts = TravelMerchantProxy.re.gifts;
    const [first] = this.gifts;
    if (!first) {
      this.leave();
      return;
    }
    TravelMerchantProxy.re.resetLimitCaravanRP();
    limitCaravanCtrl.check();
    go(first);
    this.ui.timeLine.until(TimerUtils.getNowZeroPoint() + Day, () => this.showTodaysPacks(go));
  }

  private leave(): void {
    gameHooks.showTips(Language.t25);
    this.destroy();
  }

  private show(gift: MerchantGift): void {
    const { ui } = this;
    const left = TravelMerchantProxy.re.leftOf(gift);
    this.gift = gift;
    ui.lbTitle.text = gift.name;
    ui.lbDiscount.text = `${Math.floor(gift.discount / 100)}%`;
    ui.lbLimit.text = `${Language.p872} ${left}/${gift.buyLimitCount}`;
    showOffer(ui, {
      ...priceOf(gift),
      name: gift.name,
      rewards: ItemUtils.design2itemList(gift.gift),
      asks: 'whether',
      buy: () => TravelMerchantProxy.re.sendTravelMerchantGiftBuy(this.activityId, gift.refId),
    });
    ui.btnBuy.visible = left > 0;
    ui.imgSoldOut.visible = left === 0;
  }

  /** Removes the merchant's icon from the main city if the player has bought everything. */
  protected override onClose(): void {
    if (!TravelMerchantProxy.re.hasLimitCaravanGift()) EventCenter.event(NotifyName.MAIN_CITY_UPDATE_ICON);
  }
}

/** Returns the price of a pack. `before` is a label with the value of the pack's contents, such as "¥12". */
function priceOf({ refId, giftType, productId, cost, discount }: MerchantGift): { price: PackPrice; before: string } {
  const worth = (amount: number): number => Math.floor((amount * discount) / DISCOUNT_SCALE);
  if (giftType === GIFT_TYPE_MONEY) {
    const before = `${Language.local_money_signal}${worth(findProductPrice(productId)?.amount ?? 0)}`;
    return { price: { product: productId, payType: CmdPayType.TravelMerchantGift, refId }, before };
  }
  const items = ItemUtils.design2itemList(cost);
  return { price: { items }, before: items[0] ? `${worth(items[0].count)}${items[0].itemName}` : '' };
}
