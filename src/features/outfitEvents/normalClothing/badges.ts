import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { hasFreePack } from '#features/activities/activity/goodsRows';
import { canBuyWithGold } from '#features/outfitEvents/clothingActivity/pieceRows';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { type NormalClothing, NormalClothingProxy } from './NormalClothingProxy';
import {
  ExchangeCategory,
  NORMAL_CLOTHING_TOKEN,
  toNormalClothingExchange,
  toNormalClothingPack,
  toNormalClothingWare,
} from './NormalClothingRules';

const { ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN, ACTIVITY_REWARDING } = DynamicActivityNames;

/** Path that identifies a badge of one outfit event. Contains the activity id, because several events can run. */
export const normalClothingBadgePath = (activityId: string, ...steps: readonly string[]): string =>
  [RPPathMgr.prePath(eOpenRefId.NormalClothing), activityId, ...steps].reduce((path, step) => RPPathMgr.p2(path, step));

const hasOpenableWare = ({ wares }: NormalClothing): boolean =>
  wares.some(
    ({ reward, useReward }) =>
      useReward !== '' && ItemUtils.design2itemList(reward).some((ware) => ware.getBagCount() > 0),
  );

function* badgeStatesOf(record: NormalClothing): Iterable<readonly [string, boolean]> {
  const { activityId } = record.activity;
  const { directBuyInfos, exchangeItem, exchanges, isShopSeen, packs, quests, shopItem, taskInfos, wares } = record;
  const isOngoing = DynamicActivityProxy.re.activityIsOpenAndGoing(activityId);
  const isNews = GlobalData.player.vo.todayFirstLogin && !isShopSeen;
  yield [normalClothingBadgePath(activityId, 'task'), taskInfos.isReady(quests)];
  yield [normalClothingBadgePath(activityId, 'use'), hasOpenableWare(record)];
  yield [
    normalClothingBadgePath(activityId, 'gift', 'shop'),
    isOngoing && wares.map(toNormalClothingWare).some((ware) => canBuyWithGold(ware, { count: shopItem.of })),
  ];
  yield [
    normalClothingBadgePath(activityId, 'gift', 'direct'),
    isOngoing && hasFreePack(packs.map(toNormalClothingPack), { count: directBuyInfos.of }),
  ];
  const isLeft = exchanges
    .filter(({ place }) => place === ExchangeCategory.shop)
    .map(toNormalClothingExchange)
    .some(({ most, refId }) => most === 0 || exchangeItem.of(refId) < most);
  yield [
    normalClothingBadgePath(activityId, 'shop'),
    isNews && isLeft && ItemUtils.getResItemNum(NORMAL_CLOTHING_TOKEN) > 0,
  ];
  yield [normalClothingBadgePath(activityId, 'rank'), record.activity.isOver && record.canTakeRankReward];
}

export const normalClothingCtrl = badges({
  fnId: eOpenRefId.NormalClothing,
  on: [ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN, ACTIVITY_REWARDING],
  bag: true,
  lights: () =>
    NormalClothingProxy.re.records.all.filter(({ isKnown }) => isKnown).flatMap((record) => [...badgeStatesOf(record)]),
});
