import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import type { CmdItemVO } from '#protocol/net';
import { InvestProxy } from '../InvestProxy';
import { InvestRefMgr } from '../InvestRefMgr';
import { InvestUtils } from '../InvestUtils';

/** Goods that a map point produces per minute, without effects such as the weather. */
export const goodsOfPoint = (pointId: number): ItemVO =>
  ItemUtils.design2itemList(InvestRefMgr.it.getPointRef(pointId)?.output)[0]!;

/** Shows what a map point currently produces and costs per minute. */
export function showPointRates(ui: { imgReward: Image; lblReward: Label; lblCost: Label }, pointId: number): void {
  ui.imgReward.skin = goodsOfPoint(pointId).getItemIcon();
  ui.lblReward.text = `${InvestUtils.investOutput(pointId)}${Language.hx58}`;
  ui.lblCost.text = `-${MathUtil.brief(InvestUtils.investCostCoin(pointId))}${Language.hx58}`;
}

/** Kind of goods that a town produces. All map points of a town produce the same goods. */
export const goodsOfCity = (cityId: number): ItemVO =>
  goodsOfPoint(InvestRefMgr.it.getPointRefByCityId(cityId)[0]!.refId);

/** Converts the goods that the server has sent for a map point. If there are none yet, the count is 0. */
export const parseProducedGoods = (pointId: number, output: readonly CmdItemVO[] = []): ItemVO =>
  ItemUtils.server2itemList(output)[0] ?? new ItemVO(goodsOfPoint(pointId).itemRefId, 0);

/** Goods that a map point of the player has produced so far. */
export const producedGoods = (pointId: number): ItemVO =>
  parseProducedGoods(pointId, InvestProxy.re.getInvestInfoVO?.getOutputInfo(pointId)?.totalReward);
