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
import { directOf, exchangeOf, freeOf, giftOf, isSold, isSuit, TOKEN, wareOf } from './ClothingActivityRules';
import { exchangedOf } from './exchangedOf';
import { isEarned } from './pieceRows';

const { ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN, ACTIVITY_REWARDING } = DynamicActivityNames;
const { CLOTHING_ACTIVITY1 } = eOpenRefId;

/** Limits a badge condition to the play phase. Only the ranking and the exchange list have badges afterwards. */
const calls = (does: (record: ClothingActivity) => boolean) => (): boolean => {
  const record = ClothingActivityProxy.re.records.ongoing;
  return !!record?.isKnown && does(record);
};

/** Goods that the player can still exchange tokens for. */
const leftIn = ({ exchangeItem, exchanges }: ClothingActivity) => {
  const goods = exchanges.map(exchangeOf);
  const count = exchangedOf(goods, exchangeItem.of);
  return goods.filter(({ most, refId }) => count(refId) < most);
};

const canBuySuit = (record: ClothingActivity): boolean => {
  const suit = leftIn(record).find(isSuit);
  return !!suit && ItemUtils.isCostEnough(ItemUtils.design2itemList(suit.price));
};

const hasWare = ({ freeItem, receivedFirstChargeReward, shopItem, wares }: ClothingActivity): boolean => {
  const sold = wares.filter(isSold);
  const gifts = wares.filter((row) => !isSold(row)).map(giftOf);
  return (
    hasFreePack(gifts, { count: () => Number(receivedFirstChargeReward) }) ||
    hasFreePack(sold.map(freeOf), { count: freeItem.of }) ||
    sold.map(wareOf).some((ware) => isEarned(ware, { count: shopItem.of }))
  );
};

const canOpen = ({ reward, useReward }: ClothingActivity['wares'][number]): boolean =>
  useReward !== '' && ItemUtils.design2itemList(reward).some((ware) => ware.getBagCount() > 0);

export const dyClothingActivityCtrl = badges({
  fnId: CLOTHING_ACTIVITY1,
  // `PlayerBc` arrives after payments, which can unlock a free gift.
  on: [ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN, ACTIVITY_REWARDING, CmdCode.PlayerBc],
  bag: true,
  lights: {
    /** Shown after the first login of a day if the player has tokens to spend, until the exchange list is opened. */
    btnExchange: () => {
      const record = ClothingActivityProxy.re.records.get();
      const isNews = GlobalData.player.vo.todayFirstLogin && record?.firstExchangeRedPoint === false;
      return isNews && ItemUtils.getResItemNum(TOKEN) > 0 && leftIn(record).length > 0;
    },
    btnExchangeClothing: calls(canBuySuit),
    shop: () => ({
      tab1: calls(hasWare)(),
      tab2: calls(({ directBuyInfos, directs }) => hasFreePack(directs.map(directOf), { count: directBuyInfos.of }))(),
      tab3: calls(({ wares }) => wares.some(canOpen))(),
    }),
  },
});

/** Badge of the ranking's button: the reward for the player's rank can be claimed. */
export const clothingRankCtrl = new ServerBadge(CLOTHING_ACTIVITY1, CmdRedPointType.DyClothingActivity, 'btnRank');
