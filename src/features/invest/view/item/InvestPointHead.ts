import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { InvestPointHeadUI } from '#ui/invest/item/InvestPointHead';
import { InvestRefMgr } from '../../InvestRefMgr';
import { InvestUtils } from '../../InvestUtils';
import { goodsOfPoint } from '../goods';

/** A point of a town: where it is, what it yields and what it costs. */
export class InvestPointHead extends InvestPointHeadUI {
  override $varName = 'InvestPointHead';

  show(pointId: number): void {
    const { cityId, type } = InvestRefMgr.it.getPointRef(pointId)!;
    this.imgCity.skin = InvestUtils.getCityIcon(cityId);
    this.lblName.text = `${InvestUtils.getCityPointName(pointId)}  ${InvestUtils.getPointTypeName(type)}`;
    this.lblName.color = InvestUtils.getPointTypeColor(type);
    this.imgReward.skin = goodsOfPoint(pointId).getItemIcon();
    this.lblReward.text = `${InvestUtils.investOutput(pointId)}${Language.hx58}`;
    this.lblCost.text = `-${MathUtil.brief(InvestUtils.investCostCoin(pointId))}${Language.hx58}`;
  }
}
