import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import type { Node } from '#engine/Node';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { UIHelper } from '#kit/UIHelper';
import { confirmCost } from '#kit/view/ask';
import { findProductPrice, orderProduct } from '#kit/view/pack';
import { submit } from '#kit/view/tap';
import { GrowFundProxy, type GrowFundTypeRef } from '../GrowFundProxy';
import { FUND_PAID_WITH_ITEMS } from '../GrowFundRules';

const { format } = StringUtil;

const priceOf = ({ price }: GrowFundTypeRef) => ItemUtils.design2itemList(price)[0];

/** Formats the price of a growth fund's page, and lets the player buy the page. */
export const GrowFundUtil = {
  genGrowthFundBtnName(row: GrowFundTypeRef): string {
    const { p439, local_money_signal } = Language;
    if (row.priceType === FUND_PAID_WITH_ITEMS) return `${priceOf(row)?.count ?? 0}${p439}`;
    return `${findProductPrice(row.productId)?.price ?? `${local_money_signal}${row.priceRmb}`}${p439}`;
  },

  /** Icon of the item with which players buy the fund page. Empty if the page costs real money. */
  priceIconOf: (row: GrowFundTypeRef): string =>
    row.priceType === FUND_PAID_WITH_ITEMS ? (priceOf(row)?.getItemIcon() ?? '') : '',

  genLabVipExp: (row: GrowFundTypeRef): string =>
    row.priceType === FUND_PAID_WITH_ITEMS ? '' : (findProductPrice(row.productId)?.vip ?? ''),

  async growthFundBuy(activityId: string, control: Node): Promise<void> {
    const row = GrowFundProxy.re.getTypeRefById(activityId);
    if (!row) return;
    const { p168, p169, p170 } = Language;
    const goCharge = (why: string): void => {
      UIHelper.showTips(why);
      UIHelper.showRechargeDiamondView();
    };
    if (GlobalData.player.vipLevel < row.needVipLevel) goCharge(p168);
    else if (row.priceType !== FUND_PAID_WITH_ITEMS)
      await orderProduct(control, { product: row.productId, refId: row.refId });
    else {
      const price = priceOf(row);
      if (!price || !ItemUtils.isCostEnough(row.price)) goCharge(`${price?.itemName ?? ''}${p169}`);
      else if (await confirmCost([price], format(p170, price.count, price.itemName)))
        await submit(control, () => GrowFundProxy.re.sendDynamicGrowFundBuy(activityId, row.refId));
    }
  },
};
