import type { Node } from '#engine/Node';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { UIHelper } from '#kit/UIHelper';
import { moneyOffer } from '#kit/view/pack';
import { ask } from '#kit/view/tap';
import { RechargeProxy } from '../../recharge/RechargeProxy';

/** The product itself says who sells it. */
const OWN_PAY_TYPE = 0;

/** Asks first. The goods come with the seller's own broadcast. */
export function buyForMoney(
  control: Node,
  product: number,
  name: string,
  payType = OWN_PAY_TYPE,
  param?: string,
): void {
  const offer = moneyOffer(product);
  if (!offer) {
    gameHooks.showTips(Language.p356);
    // The list of products may have come too late, or not at all.
    void RechargeProxy.re.requestRechargeProducts();
    return;
  }
  const question = StringUtil.format(Language.Lang.lb74, offer.price, '', name);
  UIHelper.showConfirmView(question, () => ask(control, () => offer.order(payType, param)));
}
