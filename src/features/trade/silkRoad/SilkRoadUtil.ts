import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TimerUtils } from '#framework/util/TimerUtils';
import { UIHelper } from '#kit/UIHelper';
import { pushView } from '#kit/view/tap';
import type { CmdSilkRoadEvent, CmdSilkRoadItem } from '#protocol/net';
import { SilkRoadProxy } from './SilkRoadProxy';
import { type SilkRoadRandomRewardRef, SilkRoadRefMgr } from './SilkRoadRefMgr';
import { basePrice, buyPrice, eventRewardRow, findProducerCity, priceRange, tradeProfit } from './TradeRules';

const { DIAMONDS, SILK_ROAD_COIN2, SILK_ROAD_COIN2_ICON } = eCURRENCY_INITIAL_TYPE;

/** Calculates the caravan's prices, profits and free cargo space from the current state. */
export class SilkRoadUtil {
  /** Current purchase price of a good in the town that produces it. */
  static getPrice(good: number): number {
    const city = findProducerCity(SilkRoadRefMgr.it.getCityRefs(), good);
    if (!city) return priceRange(SilkRoadRefMgr.it.getItemRef(good)?.basePrice ?? '')[0];
    return buyPrice(...pricesOf(good));
  }

  /** Profit on one piece if it is sold in the caravan's current town. */
  static getProfit({ itemRefId, price }: CmdSilkRoadItem): number {
    return tradeProfit(...pricesOf(itemRefId), SilkRoadProxy.re.getCurCity(), price);
  }

  /** Maximum number of pieces that the caravan can carry. */
  static getTotal = (): number => SilkRoadRefMgr.it.getConfigRef().repertory;

  static getRoom = (): number => SilkRoadUtil.getTotal() - SilkRoadProxy.re.getItemCount();

  static getRewardRef = ({ eventRefId, playerLevel }: CmdSilkRoadEvent): SilkRoadRandomRewardRef | undefined =>
    eventRewardRow(SilkRoadRefMgr.it.getRewardRefs(), eventRefId, playerLevel);

  static canMove = (): boolean => ItemUtils.getResItemNum(SILK_ROAD_COIN2) >= SilkRoadRefMgr.it.getMinMoveCost();

  /** Lets the player restore the caravan's energy with food. If the player has no food, shows where to get some. */
  static refill(): void {
    if (ItemUtils.getResItemNum(SILK_ROAD_COIN2_ICON) > 0) {
      const currencies = [SILK_ROAD_COIN2, DIAMONDS];
      pushView(null, 'CommonUse1Dialog', [SILK_ROAD_COIN2_ICON, eOpenRefId.SilkRoad, currencies]);
    } else UIHelper.showItemGetWay(new ItemVO(SILK_ROAD_COIN2_ICON));
  }
}

function pricesOf(good: number) {
  const city = findProducerCity(SilkRoadRefMgr.it.getCityRefs(), good);
  const prices = SilkRoadProxy.re.getCityInfo(city?.cityId ?? 0)?.itemInfo.find(({ itemId }) => itemId === good);
  return [prices, basePrice(prices, TimerUtils.getNowZeroPoint(), TimerUtils.serverTime)] as const;
}
