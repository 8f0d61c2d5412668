import { dataHooks } from '#data/hooks';
import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { checkBuildExtensionRP } from '#features/business/building/chances';
import type { IndustryInfoVO } from '#features/business/building/IndustryInfoVO';
import { CELEBRATION_COST } from '#features/business/marketing/MarketingRules';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { ShopItemRefMgr } from '#features/goods/shop/ShopRefs';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { VehicleUtil } from '#features/partners/vehicle/VehicleUtil';
import { EFnId } from '#framework/enums/EFnId';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eShopId } from '#framework/enums/shops';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';

/** Way to earn more money, shown as a row of `MakeMoneyView`. */
export interface WayToEarn {
  readonly name: string;
  readonly icon: string;
  readonly label: string;
  readonly title: string;
  readonly value?: readonly [name: string, value: string];
  readonly progress?: readonly [now: number, most: number];
  /** True if the button has a badge, because the player can use this way to earn more money right now. */
  readonly calls?: boolean;
  /** Opens the related view. If the game feature is locked, shows the reason and returns false. */
  go(): boolean;
}

/**
 * Opens a shop. If the player has no shop yet, `MakeMoneyView` just closes: the street below shows the first shop for
 * sale.
 */
const openShop = (shop: IndustryInfoVO | undefined): boolean => {
  if (shop) ViewMgr.it.push('IndustryMain', [shop.industryRefId, '']);
  return true;
};

const navigateTo = (fnId: number): boolean => GetWayMgr.it.pushMediatorOfIdWithoutArgs(fnId);

const seats = ({ talentInfo }: IndustryInfoVO) => talentInfo.filter(({ unlock }) => unlock);
const hasFreeSeat = (shop: IndustryInfoVO): boolean => seats(shop).some(({ refId }) => refId <= 0);
/** Number of partners in a shop who have a vehicle. */
const vehicleOwnerCount = ({ talentInfo }: IndustryInfoVO): number =>
  talentInfo.filter(({ refId }) => Number(TalentProxy.re.getTalentInfoVO(refId)?.carUniqueId ?? 0) > 0).length;
/** Number of cards, each worth an hour's income, that the player can still buy today. */
function purchasableCardCount(): number {
  const { HundredGoodsShop } = eShopId;
  const card = ShopItemRefMgr.it.getShopItemByItemId(HundredGoodsShop, eCURRENCY_INITIAL_TYPE.GOLD_SURFACE);
  return card ? ShopProxy.re.getShopExchangeVO(HundredGoodsShop).getSurplusCount(card.id) : 0;
}

/** All ways to earn more money, each with its current progress, such as the number of workers hired so far. */
export function waysToEarn(): WayToEarn[] {
  const shops = BuildingProxy.re.industryInfoVOs
    .filter((shop) => shop.isOpen)
    .sort((a, b) => a.industryRefId - b.industryRefId);
  const sum = (count: (shop: IndustryInfoVO) => number): number => shops.reduce((all, shop) => all + count(shop), 0);
  const places = sum((shop) => seats(shop).length);
  const placed = sum((shop) => seats(shop).filter(({ refId }) => refId > 0).length);
  const points = ItemUtils.getResItemNum(eCURRENCY_INITIAL_TYPE.MARKETING_POINT);
  const [fewest] = [...shops].sort((a, b) => a.workerNum - b.workerNum);
  const cardsLeft = purchasableCardCount();
  const goldCards: WayToEarn = {
    name: 'MakeMoneyZSSCItem',
    icon: 'shop',
    label: Language.generalStore,
    title: Language.goldCards,
    value: [Language.stillSold, `${cardsLeft}`],
    calls: cardsLeft > 0 && !gameHooks.functionClosed(EFnId.shop),
    go: () => navigateTo(EFnId.shop),
  };
  return [
    ...(gameHooks.hideRecharge() ? [] : [goldCards]),
    {
      name: 'MakeMoneyKSZQItem',
      icon: 'coin',
      label: Language.p937,
      title: Language.p568,
      go: () => {
        dataHooks.showMoneyCards();
        return true;
      },
    },
    {
      name: 'MakeMoneyQDItem',
      icon: 'firework',
      label: Language.p933,
      title: Language.p569,
      value: [Language.p570, `${points}`],
      calls: points >= CELEBRATION_COST && !gameHooks.functionClosed(EFnId.marketing),
      go: () => navigateTo(EFnId.marketing),
    },
    {
      name: 'MakeMoneyZMYGItem',
      icon: 'friend',
      label: Language.p934,
      title: Language.p573,
      progress: [
        sum(({ workerNum }) => workerNum),
        shops.length * (GlobalData.player.playerLevelRef?.maxWorkerNum ?? 0),
      ],
      go: () => openShop(fewest),
    },
    {
      name: 'MakeMoneyJZHBItem',
      icon: 'partner',
      label: Language.p935,
      title: Language.p567,
      progress: [placed, places],
      calls: shops.some(hasFreeSeat),
      go: () => openShop(shops.find(hasFreeSeat) ?? shops[0]),
    },
    {
      name: 'MakeMoneyDPKJItem',
      icon: 'hammer',
      label: Language.p936,
      title: Language.p563,
      value: [Language.p564, `${sum(({ buildBaseInfoVO }) => buildBaseInfoVO.level)}`],
      calls: shops.some(checkBuildExtensionRP),
      go: () => openShop(shops.find(checkBuildExtensionRP) ?? shops[0]),
    },
    {
      name: 'MakeMoneyHBItem',
      icon: 'wisdom',
      label: Language.p818,
      title: Language.p566,
      go: () => navigateTo(EFnId.talent),
    },
    {
      name: 'MakeMoneyZJSDItem',
      icon: 'carriage',
      label: Language.p817,
      title: Language.p571,
      value: [Language.p572, `${sum(vehicleOwnerCount)}/${placed}`],
      go: () => VehicleUtil.showVehicleGarageView('MakeMoneyZJSDItem'),
    },
  ];
}
