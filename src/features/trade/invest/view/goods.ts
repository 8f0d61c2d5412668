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

/** What a point yields in a minute, before anything helps or hinders it. */
export const goodsOfPoint = (pointId: number): ItemVO =>
  ItemUtils.design2itemList(InvestRefMgr.it.getPointRef(pointId)?.output)[0]!;

/** What it yields and costs in a minute now. */
export function showMinute(ui: { imgReward: Image; lblReward: Label; lblCost: Label }, pointId: number): void {
  ui.imgReward.skin = goodsOfPoint(pointId).getItemIcon();
  ui.lblReward.text = `${InvestUtils.investOutput(pointId)}${Language.hx58}`;
  ui.lblCost.text = `-${MathUtil.brief(InvestUtils.investCostCoin(pointId))}${Language.hx58}`;
}

/** What a town is known for. */
export const goodsOfCity = (cityId: number): ItemVO =>
  goodsOfPoint(InvestRefMgr.it.getPointRefByCityId(cityId)[0]!.refId);

/** What came of a point; nothing yet is written as none of its goods. */
export const yielded = (pointId: number, output: readonly CmdItemVO[] = []): ItemVO =>
  ItemUtils.server2itemList(output)[0] ?? new ItemVO(goodsOfPoint(pointId).itemRefId, 0);

/** What one of her points has yielded until now. */
export const gathered = (pointId: number): ItemVO =>
  yielded(pointId, InvestProxy.re.getInvestInfoVO?.getOutputInfo(pointId)?.totalReward);
