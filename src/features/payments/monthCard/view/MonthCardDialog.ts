import { ItemUtils } from '#data/item/ItemUtils';
import { Markup } from '#engine/text/markup';
import type { HtmlBox } from '#engine/ui/HtmlBox';
import type { Label } from '#engine/ui/Label';
import { RechargeProxy } from '#features/payments/recharge/RechargeProxy';
import { eMonthCardType } from '#framework/enums/activities';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { bindPurchaseButton } from '#kit/view/pack';
import { CmdPayType } from '#protocol/net';
import { MonthCardDialogUI } from '#ui/monthCard/MonthCardDialog';
import { MonthlyCardRefMgr } from '../MonthCardRefs';
import { formatPeriodPrice } from './formatPeriodPrice';

/** Offers a single month card. If the card's product isn't loaded yet, requests the products and closes. */
export class MonthCardDialog extends view(MonthCardDialogUI)<eMonthCardType> {
  protected override updateUI(): void {
    const { ui, args: type } = this;
    const row = MonthlyCardRefMgr.it.getMonthlyCardRefById(type)!;
    const { refId, name, productId, productId2, days, days2 } = row;
    if (!RechargeProxy.re.getRechargeVOByProductId(productId)) {
      void RechargeProxy.re.requestRechargeProducts();
      this.destroy();
      return;
    }
    const { p156, p206, p207, w88 } = Language;
    ui.lbTitle.text = name;
    ui.card.show(refId, name, days ? `${days}${p156}` : p207);
    ui.reward.listItem.array = ItemUtils.design2itemList(row.mainReward);
    ui.daily.listItem.array = ItemUtils.design2itemList(row.dailyReward);
    ui.listDesc.renderHandler = (cell: { lbNumber: Label; htmlLine: HtmlBox }, index: number) => {
      cell.lbNumber.text = `${index + 1}.`;
      cell.htmlLine.html = Markup.ours(ui.listDesc.getItem(index));
    };
    ui.listDesc.array = row.desc1.split('<br>');

    const isLife = type === eMonthCardType.life;
    const hasLong = !isLife && productId2 > 0;
    ui.boxLife.visible = isLife;
    ui.boxOne.visible = !isLife;
    ui.boxLong.visible = hasLong;
    const card = { payType: CmdPayType.MonthlyCard, refId };
    const once = { label: (price: string) => `${price}${p206}`, ordered: () => this.destroy() };
    bindPurchaseButton(ui.btnGet, { ...card, product: productId }, { ...once, vip: ui.lbVip });
    bindPurchaseButton(ui.btnGet3, { ...card, product: productId }, { ...once, vip: ui.lbVip3 });
    const longer = { ...once, vip: ui.lbVip2, label: (price: string) => formatPeriodPrice(price, days2) };
    if (hasLong) bindPurchaseButton(ui.btnGet2, { ...card, product: productId2 }, longer);
    const long = RechargeProxy.re.getRechargeVOByProductId(productId2);
    const average = long && hasLong ? MathUtil.toFixed(long.payConfig.price / days2, 2) : '';
    ui.lbAverage.text = average && StringUtil.format(w88, average);
  }
}
