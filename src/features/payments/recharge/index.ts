import type { Node } from '#engine/Node';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { kitHooks } from '#kit/hooks';
import { UIHelper } from '#kit/UIHelper';
import { pushView } from '#kit/view/tap';
import type { Feature } from '#platform/Feature';
import { platformHooks } from '#platform/hooks';
import { CmdCode } from '#protocol/codes';
import { RechargeProxy } from './RechargeProxy';

/** Opens the shop for real-money purchases on the tab that sells diamonds. */
const openDiamondTab = (control?: Node | null): void =>
  pushView(control, 'RechargeDiamondView', { data: eOpenRefId.diamondsRecharge });

/** Shop for real-money purchases, such as diamonds. Places the orders of all features. */
export const rechargeFeature: Feature = {
  proxies: [RechargeProxy],
  ways: { [eOpenRefId.diamondsRecharge]: ({ tap }) => openDiamondTab(tap?.target) },
  after: {
    [VZNotifyName.RechargeMain]: () => ViewMgr.it.push('RechargeMainMediator'),
    [CmdCode.PaySuccess]({ payChannelInfo }) {
      const sold = RechargeProxy.re.getRechargeVOByProductId(Number(payChannelInfo?.key));
      const diamonds = sold ? sold.payConfig.priceDiamond + sold.payGift : 0;
      if (diamonds > 0) UIHelper.showRechargeTips(`${diamonds}`);
    },
  },
  plug() {
    kitHooks.showRecharge = (fnId) => ViewMgr.it.push('RechargeDiamondView', { data: fnId });
    kitHooks.counterTaps.set(eCURRENCY_INITIAL_TYPE.DIAMONDS, (_, tap) => openDiamondTab(tap.currentTarget));
    platformHooks.roleEntered = () => void RechargeProxy.re.requestRechargeProducts();
    kitHooks.moneyOffer = (id) => {
      const product = RechargeProxy.re.getRechargeVOByProductId(id);
      if (!product) return null;
      const { price, vipExp } = product.payConfig;
      return {
        price: `${Language.local_money_signal}${price}`,
        amount: price,
        vip: vipExp > 0 ? StringUtil.format(Language.vipGain, vipExp) : '',
      };
    };
    kitHooks.order = (sale) => RechargeProxy.re.order(sale);
  },
};
