import { InvestPointHeadUI } from '#ui/invest/item/InvestPointHead';
import { InvestRefMgr } from '../../InvestRefMgr';
import { InvestUtils } from '../../InvestUtils';
import { showPointRates } from '../goods';

/** Header of a dialog about a map point: shows its town, output and cost. */
export class InvestPointHead extends InvestPointHeadUI {
  show(pointId: number): void {
    const { cityId, type } = InvestRefMgr.it.getPointRef(pointId)!;
    this.imgCity.skin = InvestUtils.getCityIcon(cityId);
    this.lblName.text = `${InvestUtils.getCityPointName(pointId)}  ${InvestUtils.getPointTypeName(type)}`;
    this.lblName.color = InvestUtils.getPointTypeColor(type);
    showPointRates(this, pointId);
  }
}
