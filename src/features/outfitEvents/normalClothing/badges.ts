import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { hasFreePack } from '#features/activities/activity/goodsRows';
import { isEarned } from '#features/outfitEvents/clothingActivity/pieceRows';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { type NormalClothing, NormalClothingProxy } from './NormalClothingProxy';
import { exchangeOf, Place, packOf, TOKEN, wareOf } from './NormalClothingRules';

const { ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN, ACTIVITY_REWARDING } = DynamicActivityNames;

/** Path of a badge that belongs to one event. Several events can run at once. */
export const badgeOf = (activityId: string, ...steps: readonly string[]): string =>
  [RPPathMgr.prePath(eOpenRefId.NormalClothing), activityId, ...steps].reduce((path, step) => RPPathMgr.p2(path, step));

const canOpen = ({ wares }: NormalClothing): boolean =>
  wares.some(
    ({ reward, useReward }) =>
      useReward !== '' && ItemUtils.design2itemList(reward).some((ware) => ware.getBagCount() > 0),
  );

function* lightsOf(record: NormalClothing): Iterable<readonly [string, boolean]> {
  const { activityId } = record.activity;
  const { directBuyInfos, exchangeItem, exchanges, isShopSeen, packs, quests, shopItem, taskInfos, wares } = record;
  const isOngoing = DynamicActivityProxy.re.activityIsOpenAndGoing(activityId);
  const isNews = GlobalData.player.vo.todayFirstLogin && !isShopSeen;
  yield [badgeOf(activityId, 'task'), taskInfos.isReady(quests)];
  yield [badgeOf(activityId, 'use'), canOpen(record)];
  yield [
    badgeOf(activityId, 'gift', 'shop'),
    isOngoing && wares.map(wareOf).some((ware) => isEarned(ware, { count: shopItem.of })),
  ];
  yield [
    badgeOf(activityId, 'gift', 'direct'),
    isOngoing && hasFreePack(packs.map(packOf), { count: directBuyInfos.of }),
  ];
  const isLeft = exchanges
    .filter(({ place }) => place === Place.shop)
    .map(exchangeOf)
    .some(({ most, refId }) => most === 0 || exchangeItem.of(refId) < most);
  yield [badgeOf(activityId, 'shop'), isNews && isLeft && ItemUtils.getResItemNum(TOKEN) > 0];
  yield [badgeOf(activityId, 'rank'), record.activity.isOver && record.canTakeRankReward];
}

export const normalClothingCtrl = badges({
  fnId: eOpenRefId.NormalClothing,
  on: [ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN, ACTIVITY_REWARDING],
  bag: true,
  lights: () =>
    NormalClothingProxy.re.records.all.filter(({ isKnown }) => isKnown).flatMap((record) => [...lightsOf(record)]),
});
