import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { RechargeProxy } from './RechargeProxy';

/** Sells something for real money, most often a row of a design table. The list of products may have come too late, or not at all. */
export async function orderProduct(productId: number, payType = 0, refId?: number): Promise<void> {
  const { re } = RechargeProxy;
  const product = re.getRechargeVOByProductId(productId);
  if (product) return re.requestGetGameOrderId(product, payType, refId?.toString());
  gameHooks.showTips(Language.p641);
  await re.requestRechargeProducts();
}
