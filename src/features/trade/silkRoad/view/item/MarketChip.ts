import type { CmdSilkRoadRatioInfo } from '#protocol/net';
import { MarketChipUI } from '#ui/silkRoad/item/MarketChip';
import { SilkRoadProxy } from '../../SilkRoadProxy';
import { SilkRoadRefMgr } from '../../SilkRoadRefMgr';

/** Town that buys a good at a high price, shown as a percentage of the good's base price. */
export class MarketChip extends MarketChipUI {
  set dataSource(market: CmdSilkRoadRatioInfo) {
    this.lblName.text = SilkRoadRefMgr.it.getCityRef(market.cityId)?.name ?? '';
    this.lblValue.text = `${market.ratio}%`;
    this.imgCur.visible = market.cityId === SilkRoadProxy.re.getCurCity();
  }
}
