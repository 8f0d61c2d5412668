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

/** Goods that a point produces per minute, without any effects. */
export const goodsOfPoint = (pointId: number): ItemVO =>
  ItemUtils.design2itemList(InvestRefMgr.it.getPointRef(pointId)?.output)[0]!;

/** Shows the current output and cost of a point per minute. */
export function showPointRates(ui: { imgReward: Image; lblReward: Label; lblCost: Label }, pointId: number): void {
  ui.imgReward.skin = goodsOfPoint(pointId).getItemIcon();
  ui.lblReward.text = `${InvestUtils.investOutput(pointId)}${Language.hx58}`;
  ui.lblCost.text = `-${MathUtil.brief(InvestUtils.investCostCoin(pointId))}${Language.hx58}`;
}

/** Goods that a town produces. */
export const goodsOfCity = (cityId: number): ItemVO =>
  goodsOfPoint(InvestRefMgr.it.getPointRefByCityId(cityId)[0]!.refId);

/** Goods from a point as sent by the server. If there are none yet, the count is 0. */
export const parseOutput = (pointId: number, output: readonly CmdItemVO[] = []): ItemVO =>
  ItemUtils.server2itemList(output)[0] ?? new ItemVO(goodsOfPoint(pointId).itemRefId, 0);

/** Goods that one of the player's points has produced so far. */
export const producedGoods = (pointId: number): ItemVO =>
  parseOutput(pointId, InvestProxy.re.getInvestInfoVO?.getOutputInfo(pointId)?.totalReward);
