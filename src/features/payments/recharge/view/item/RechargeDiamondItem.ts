import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { CmdPayType } from '#protocol/net';
import { RechargeDiamondItemUI } from '#ui/recharge/item/RechargeDiamondItem';
import type { RechargeVO } from '../../RechargeVO';

/** Diamond pack in the shop. The player can tap anywhere on the pack to order it. */
export class RechargeDiamondItem extends RechargeDiamondItemUI {
  set dataSource(product: RechargeVO) {
    this.setData(product);
  }

  setData({ payType, payConfig }: RechargeVO): void {
    const { icon = '', desc, price, priceDiamond, vipExp } = payConfig;
    this.imgIcon.skin = PathUtil.getCashGoodsIconByName(icon);
    this.imgDouble.visible = payType === CmdPayType.DoubleDiamond;
    this.lbCount.text = `${priceDiamond}${Language.p128}`;
    this.lbVipExp.text = `${Language.z2}${vipExp}`;
    this.btnBuy.label = desc || `${Language.local_money_signal}${price}`;
  }
}
