import { ItemUtils } from '#data/item/ItemUtils';
import { Day } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type Listens, on } from '#framework/facade/Bodies';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { askPrice } from '#kit/view/ask';
import { neighbours } from '#kit/view/neighbours';
import { showOffer } from '#kit/view/offer';
import { moneyOffer } from '#kit/view/pack';
import { ask } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import { LimitCaravanViewUI } from '#ui/dynamicActivity/limitCaravan/LimitCaravanView';
import { activityView } from '../../activity/view/activityView';
import { TravelMerchantProxy } from '../TravelMerchantProxy';
import { FOR_MONEY, type MerchantGift } from '../TravelMerchantRules';

const { TravelMerchant } = CmdEnumActivityType;
const SAME_WORTH = 10_000;

/** The merchant behind his cart, and today's packs one by one. */
export class LimitCaravanView extends activityPage(LimitCaravanViewUI, TravelMerchant, eOpenRefId.limitCaravan) {
  private activityId = '';
  private gifts: readonly MerchantGift[] = [];
  private gift!: MerchantGift;

  protected override listens(): Listens {
    return on([CmdCode.TravelMerchantGiftBuyBc, CmdCode.TravelMerchantGiftBuy], () => this.show(this.gift));
  }

  protected override onInitUI(): void {
    const activity = activityView(this, TravelMerchant, Language.t25);
    if (!activity) return;
    this.activityId = activity.activityId;
    const { go } = neighbours(
      this.ui,
      () => this.gifts,
      (gift) => this.show(gift),
    );
    this.unpack(go);
  }

  /** He has other things every day. */
  private unpack(go: (gift: MerchantGift) => void): void {
    this.gifts = TravelMerchantProxy.re.gifts;
    const [first] = this.gifts;
    if (!first) {
      gameHooks.showTips(Language.t23);
      this.destroy();
      return;
    }
    TravelMerchantProxy.re.resetLimitCaravanRP();
    go(first);
    this.ui.timeLine.until(TimerUtils.getNowZeroPoint() + Day, () => this.unpack(go));
  }

  private show(gift: MerchantGift): void {
    const { ui } = this;
    const left = TravelMerchantProxy.re.leftOf(gift);
    this.gift = gift;
    ui.lbTitle.text = gift.name;
    ui.lbDiscount.text = `${Math.floor(gift.discount / 100)}%`;
    ui.lbLimit.text = `${Language.p872} ${left}/${gift.buyLimitCount}`;
    showOffer(ui, { ...priceOf(gift), rewards: ItemUtils.design2itemList(gift.gift), buy: () => this.buy() });
    ui.btnBuy.visible = left > 0;
    ui.imgSoldOut.visible = left === 0;
  }

  private async buy(): Promise<void> {
    const { activityId, gift, ui } = this;
    if (gift.giftType === FOR_MONEY) {
      const sold = moneyOffer(gift.productId);
      if (sold) await ask(ui.btnBuy, () => sold.order(CmdPayType.TravelMerchantGift, `${gift.refId}`));
      else gameHooks.showTips(Language.p356);
    } else if (await askPrice(ItemUtils.design2itemList(gift.cost), StringUtil.format(Language.buyThis, gift.name))) {
      await ask(ui.btnBuy, () => TravelMerchantProxy.re.sendTravelMerchantGiftBuy(activityId, gift.refId));
    }
  }

  /** His icon goes with the last thing that he had. */
  protected override onClose(): void {
    if (!TravelMerchantProxy.re.hasLimitCaravanGift()) EventCenter.event(NotifyName.MAIN_CITY_UPDATE_ICON);
  }
}

/** What a pack costs, and what it is worth. */
function priceOf({ giftType, productId, cost, discount }: MerchantGift) {
  const worth = (amount: number): number => Math.floor((amount * discount) / SAME_WORTH);
  if (giftType === FOR_MONEY) {
    const sold = moneyOffer(productId);
    const sign = Language.local_money_signal;
    return { price: sold?.price ?? `${sign}0`, before: `${sign}${worth(sold?.amount ?? 0)}`, vip: sold?.vip ?? 0 };
  }
  const [item] = ItemUtils.design2itemList(cost);
  const { count = 0, itemName = '' } = item ?? {};
  return { price: `${count}${itemName}`, before: `${worth(count)}${itemName}`, vip: 0 };
}
