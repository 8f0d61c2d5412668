import { ItemVO } from '#data/item/ItemVO';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import type { CmdSilkRoadDealResult } from '#protocol/net';
import { SilkRoadAutoItemUI } from '#ui/silkRoad/item/SilkRoadAutoItem';
import { SilkRoadRefMgr } from '../../SilkRoadRefMgr';

const { SILK_ROAD_COIN1, SILK_ROAD_COIN2 } = eCURRENCY_INITIAL_TYPE;

/** Result of the automatic trade in one town: the goods that were sold and bought there. */
export class SilkRoadAutoItem extends SilkRoadAutoItemUI {
  constructor() {
    super();
    this.imgHealth.skin = new ItemVO(SILK_ROAD_COIN2).getItemIcon();
    this.imgSell.skin = this.imgBuy.skin = new ItemVO(SILK_ROAD_COIN1).getItemIcon();
  }

  /**
   * Shows the result for a town. Hides the energy cost in `firstCity`, where the caravan started without travelling.
   */
  show({ tradeCity, sale, buy }: CmdSilkRoadDealResult, firstCity: number): void {
    const hasMoved = tradeCity !== firstCity;
    const hasSold = (sale?.items.length ?? 0) > 0;
    const hasBought = (buy?.items.length ?? 0) > 0;
    this.lbTitle.text = SilkRoadRefMgr.it.getCityRef(tradeCity)?.name ?? '';
    this.imgHealth.visible = this.lbCost.visible = hasMoved;
    this.lbCost.text = `-${SilkRoadRefMgr.it.getMinMoveCost()}`;
    this.sell.visible = hasSold;
    this.lbSellTips.visible = !hasSold;
    this.sellList.array = sale?.items.map((item) => ({ ...item, isSold: true }));
    this.lbSell.text = MathUtil.brief(longToNumber(sale?.saleReward));
    this.buy.visible = hasBought;
    this.lbBuyTips.visible = !hasBought;
    this.buyList.array = buy?.items.map((item) => ({ ...item, isSold: false }));
    this.lbBuy.text = MathUtil.brief(longToNumber(buy?.buyCost));
  }
}
