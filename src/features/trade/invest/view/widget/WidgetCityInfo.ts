import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { pushView } from '#kit/view/tap';
import { WidgetCityInfoUI } from '#ui/invest/widget/WidgetCityInfo';
import { InvestProxy } from '../../InvestProxy';
import { InvestRefMgr } from '../../InvestRefMgr';
import { InvestUtils } from '../../InvestUtils';
import { goodsOfCity } from '../goods';

/** Summary of a town on the map: its goods, its occupied map points, and the cost of the largest map point. */
export class WidgetCityInfo extends WidgetCityInfoUI {
  set dataSource(cityId: number) {
    const [mine = [], guild = [], all = []] = InvestProxy.re.getCityInfoVO(cityId)?.getPointsArr() ?? [];
    const { refId } = InvestRefMgr.it.getLargestPointRef(cityId);
    this.lblName.text = InvestRefMgr.it.getCityRef(cityId)!.name;
    this.imgIcon1.skin = goodsOfCity(cityId).getItemIcon();
    this.lblMyNum.text = `${mine.length}`;
    this.lblGuildNum.text = `${guild.length}`;
    this.lblAllNum.text = `${all.length}`;
    this.lblCost.text = `-${MathUtil.brief(InvestUtils.investCostCoin(refId))}${Language.hx58}`;
    this.btnEnter.clickHandler = () => pushView(this.btnEnter, 'InvestCityDetails', cityId);
  }
}
