import type { CmdSilkRoadRatioInfo } from '#protocol/net';
import { MarketChipUI } from '#ui/silkRoad/item/MarketChip';
import { SilkRoadProxy } from '../../SilkRoadProxy';
import { SilkRoadRefMgr } from '../../SilkRoadRefMgr';

/**
 * Town that pays well for a good, with the percentage of the base price that it pays. Highlighted if the caravan is
 * there.
 */
export class MarketChip extends MarketChipUI {
  set dataSource(market: CmdSilkRoadRatioInfo) {
    this.lblName.text = SilkRoadRefMgr.it.getCityRef(market.cityId)?.name ?? '';
    this.lblValue.text = `${market.ratio}%`;
    this.imgCur.visible = market.cityId === SilkRoadProxy.re.getCurCity();
  }
}
