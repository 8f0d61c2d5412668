import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { badges } from '#data/redpoint/badges';
import { ServerBadge } from '#data/redpoint/ServerBadge';
import { hasFreePack } from '#features/activities/activity/goodsRows';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { CmdCode } from '#protocol/codes';
import { CmdRedPointType } from '#protocol/net';
import { type ClothingActivity, ClothingActivityProxy } from './ClothingActivityProxy';
import {
  CLOTHING_ACTIVITY_TOKEN,
  isSuitExchange,
  isWareForSale,
  toClothingExchange,
  toClothingWare,
  toDailyPack,
  toFreeWare,
  toPaymentGift,
} from './ClothingActivityRules';
import { exchangeCounter } from './exchangeCounter';
import { canBuyWithGold } from './pieceRows';

const { ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN, ACTIVITY_REWARDING } = DynamicActivityNames;
const { CLOTHING_ACTIVITY1 } = eOpenRefId;

/**
 * Creates a badge condition that only applies during the play phase. After that phase, only the ranking and the
 * exchange list have badges.
 */
const duringPlay = (does: (record: ClothingActivity) => boolean) => (): boolean => {
  const record = ClothingActivityProxy.re.records.ongoing;
  return !!record?.isKnown && does(record);
};

/** Goods that the player can still get for tokens, regardless of the number of tokens. */
const remainingExchanges = ({ exchangeItem, exchanges }: ClothingActivity) => {
  const goods = exchanges.map(toClothingExchange);
  const count = exchangeCounter(goods, exchangeItem.of);
  return goods.filter(({ most, refId }) => count(refId) < most);
};

const canBuySuit = (record: ClothingActivity): boolean => {
  const suit = remainingExchanges(record).find(isSuitExchange);
  return !!suit && ItemUtils.isCostEnough(ItemUtils.design2itemList(suit.price));
};

const hasShopBadge = ({ freeItem, receivedFirstChargeReward, shopItem, wares }: ClothingActivity): boolean => {
  const sold = wares.filter(isWareForSale);
  const gifts = wares.filter((row) => !isWareForSale(row)).map(toPaymentGift);
  return (
    hasFreePack(gifts, { count: () => Number(receivedFirstChargeReward) }) ||
    hasFreePack(sold.map(toFreeWare), { count: freeItem.of }) ||
    sold.map(toClothingWare).some((ware) => canBuyWithGold(ware, { count: shopItem.of }))
  );
};

const canOpenWare = ({ reward, useReward }: ClothingActivity['wares'][number]): boolean =>
  useReward !== '' && ItemUtils.design2itemList(reward).some((ware) => ware.getBagCount() > 0);

export const dyClothingActivityCtrl = badges({
  fnId: CLOTHING_ACTIVITY1,
  // Check the badges after payments (`PlayerBc`), because payments can unlock a free gift.
  on: [ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN, ACTIVITY_REWARDING, CmdCode.PlayerBc],
  bag: true,
  lights: {
    /**
     * Badge of the exchange list. Reminds the player of unspent tokens after the first login of a day, until the list
     * is opened.
     */
    btnExchange: () => {
      const record = ClothingActivityProxy.re.records.get();
      const isNews = GlobalData.player.vo.todayFirstLogin && record?.firstExchangeRedPoint === false;
      return isNews && ItemUtils.getResItemNum(CLOTHING_ACTIVITY_TOKEN) > 0 && remainingExchanges(record).length > 0;
    },
    btnExchangeClothing: duringPlay(canBuySuit),
    shop: () => ({
      tab1: duringPlay(hasShopBadge)(),
      tab2: duringPlay(({ directBuyInfos, directs }) =>
        hasFreePack(directs.map(toDailyPack), { count: directBuyInfos.of }),
      )(),
      tab3: duringPlay(({ wares }) => wares.some(canOpenWare))(),
    }),
  },
});

/** Badge of the ranking button in an outfit event, lit while the player can claim a ranking reward. */
export const clothingRankBadge = new ServerBadge(CLOTHING_ACTIVITY1, CmdRedPointType.DyClothingActivity, 'btnRank');
