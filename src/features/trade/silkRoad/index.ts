import { dataHooks } from '#data/hooks';
import { ItemVO } from '#data/item/ItemVO';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { longToNumber } from '#framework/util/longToNumber';
import { ViewMgr } from '#framework/view/ViewMgr';
import { kitHooks } from '#kit/hooks';
import { showAnswerReward, showReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { CmdItemType } from '#protocol/net';
import { silkRoadBadge } from './badges';
import { SilkRoadProxy } from './SilkRoadProxy';
import { SilkRoadUtil } from './SilkRoadUtil';

const { SILK_ROAD_COIN, SILK_ROAD_COIN1, SILK_ROAD_COIN2 } = eCURRENCY_INITIAL_TYPE;

/** Trading caravan: the player buys goods in one town and sells them at a profit in another. */
export const silkRoadFeature: Feature = {
  proxies: [SilkRoadProxy],
  ways: {
    [eOpenRefId.SilkRoad]: 'SilkRoadMainView',
    [eOpenRefId.SilkRoadAuto]: 'SilkRoadMainView',
  },
  badges: [silkRoadBadge],
  after: {
    [CmdCode.SilkRoadSale]: ({ saleReward, rewardSilkCoin }) =>
      showReward(
        [
          new ItemVO(SILK_ROAD_COIN1, longToNumber(saleReward)),
          new ItemVO(SILK_ROAD_COIN, longToNumber(rewardSilkCoin)),
        ].filter(({ count }) => count > 0),
        { sort: false },
      ),
    // Skip dice games here: their dialog shows the reward after the cup was lifted from the dice.
    [CmdCode.SilkRoadDealEvent]: (answer) => {
      if (!answer.dice) showAnswerReward(answer);
    },
  },
  refused: {
    // Refresh the prices: the purchase may have been refused because the price has changed.
    [CmdCode.SilkRoadBuy]: () => SilkRoadProxy.re.sendSilkRoadCityInfo(),
  },
  plug() {
    kitHooks.counterTaps.set(SILK_ROAD_COIN2, () => SilkRoadUtil.refill());
    dataHooks.itemScreens.set(CmdItemType.silkRoadItem, ({ itemRefId: itemId }) =>
      ViewMgr.it.push('PriceDialog', { itemId }),
    );
  },
};
