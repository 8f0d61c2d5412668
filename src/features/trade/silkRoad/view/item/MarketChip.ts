import type { CmdSilkRoadRatioInfo } from '#protocol/net';
import { MarketChipUI } from '#ui/silkRoad/item/MarketChip';
import { SilkRoadProxy } from '../../SilkRoadProxy';
import { SilkRoadRefMgr } from '../../SilkRoadRefMgr';

/** A town that pays well for a good. That in which the caravan stands is lit. */
export class MarketChip extends MarketChipUI {
  set dataSource(market: CmdSilkRoadRatioInfo) {
    this.lblName.text = SilkRoadRefMgr.it.getCityRef(market.cityId)?.name ?? '';
    this.lblValue.text = `${market.ratio}%`;
    this.imgCur.visible = market.cityId === SilkRoadProxy.re.getCurCity();
  }
}
