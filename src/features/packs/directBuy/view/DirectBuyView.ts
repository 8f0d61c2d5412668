import { ItemUtils } from '#data/item/ItemUtils';
import { bindActivity, onActivityChange } from '#features/activities/activity/view/bindActivity';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { showOffer } from '#kit/view/offer';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { DirectBuyViewUI } from '#ui/directBuy/DirectBuyView';
import { DirectBuyProxy } from '../DirectBuyProxy';

const PICTURES: Readonly<Record<number, string>> = {
  1: 'bg/offer/sunny-115-partners.png',
  2: 'bg/offer/noble-105-diamonds.png',
};

/** Sells one pack for real money, with a daily limit. */
export class DirectBuyView extends activityPage(DirectBuyViewUI, CmdEnumActivityType.HorsePet)<string> {
  protected override getActivityId(): string {
    return this.args;
  }

  protected override listens(): EventHandlers {
    return { ...onActivityChange(this.updateUI), [CmdCode.ProductInfo]: this.updateUI };
  }

  protected override onInitUI(): void {
    const activity = bindActivity(this, this.args);
    if (!activity) return;
    this.setTitle(activity.title);
    void DirectBuyProxy.re.sendHorsePetInfo(this.args);
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { re } = DirectBuyProxy;
    const pack = re.getRef(this.args);
    if (!pack) return;
    const left = re.leftOf(this.args);
    const { closed = '', endsToday } = re.records.get(this.args)?.activity ?? {};
    const { allSold, leftToday, soldToday } = Language;
    const sold = endsToday ? allSold : soldToday;
    ui.imgPoster.skin = PICTURES[pack.type] ?? '';
    ui.lbLimit.text = closed || (left > 0 ? StringUtil.format(leftToday, left) : sold);
    showOffer(ui, {
      name: ui.lbTitle.text,
      rewards: ItemUtils.design2itemList(pack.gift),
      price: { product: pack.productId },
      before: `${Language.local_money_signal}${pack.price}`,
    });
    ui.btnBuy.disabled = closed !== '' || left === 0;
  }
}
