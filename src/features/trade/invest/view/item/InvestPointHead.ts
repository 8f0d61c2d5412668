import { InvestPointHeadUI } from '#ui/invest/item/InvestPointHead';
import { InvestRefMgr } from '../../InvestRefMgr';
import { InvestUtils } from '../../InvestUtils';
import { showMinute } from '../goods';

/** A point of a town: where it is, what it yields and what it costs. */
export class InvestPointHead extends InvestPointHeadUI {
  show(pointId: number): void {
    const { cityId, type } = InvestRefMgr.it.getPointRef(pointId)!;
    this.imgCity.skin = InvestUtils.getCityIcon(cityId);
    this.lblName.text = `${InvestUtils.getCityPointName(pointId)}  ${InvestUtils.getPointTypeName(type)}`;
    this.lblName.color = InvestUtils.getPointTypeColor(type);
    showMinute(this, pointId);
  }
}
