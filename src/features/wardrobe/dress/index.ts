import { dataHooks } from '#data/hooks';
import { openShopViewById } from '#features/goods/shop/ways';
import { fightSources } from '#features/partners/fight/fightSources';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { EFnId } from '#framework/enums/EFnId';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eITEM_TYPE } from '#framework/enums/items';
import { eShopId } from '#framework/enums/shops';
import { onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { kitHooks } from '#kit/hooks';
import { showAnswerReward } from '#kit/reward/showReward';
import { UIHelper } from '#kit/UIHelper';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { dressCtrl, newClothesBadge } from './badges';
import { ClothesTargetMgr } from './ClothesTargetMgr';
import { DesignWorkshopProxy } from './DesignWorkshopProxy';
import { DressCmd } from './DressCmd';
import { DressHelper } from './DressHelper';
import { DressProxy } from './DressProxy';
import { ClothingSuitRefMgr } from './DressRefs';
import { DressSaleProxy } from './DressSaleProxy';
import { DressSuitUtil } from './DressSuitUtil';
import { DressUtil } from './DressUtil';
import { SuitProxy } from './SuitProxy';
import { clothesTargetCtrlFn, colouredGlazeCtrl, RPDesignWorkshopCtrl, RPDressSaleCtrl } from './shopBadges';

const [WARDROBE, DUPLICATES, MIRROR] = [11201, 11202, 11203] as const;

/** Wardrobe and dressing room, with shops, upgrades and a workshop for clothes. */
export const dressFeature: Feature = {
  proxies: [DressProxy, SuitProxy, DesignWorkshopProxy, DressSaleProxy],
  commands: [[DressCmd, CmdCode.PlayerMansionInfo]],
  ways: {
    [WARDROBE]: 'DressWardrobeView',
    [DUPLICATES]: 'DressDecomposeView',
    [EFnId.LEAF_CLOTHES]: () => DressUtil.openDressMainView('HomeView'),
    [MIRROR]: EFnId.LEAF_CLOTHES,
    [eOpenRefId.AutoClothes]: EFnId.LEAF_CLOTHES,
    [eOpenRefId.dressShare]: EFnId.LEAF_CLOTHES,
    [eOpenRefId.dressShop]: ({ itemId }) => openShopViewById(eShopId.ClothesShop, null, itemId),
    [eOpenRefId.colouredGlaze]: () => openShopViewById(eShopId.ColouredGlaze),
    [eOpenRefId.clothesTarget]: 'ClothesTargetView',
    [eOpenRefId.DesignWorkshop]: 'DesignWorkshopView',
    [eOpenRefId.DressSale]: 'DressSale',
    [EFnId.Dress_Suit]: 'DressSuitUpgradeListView',
  },
  badges: [dressCtrl, newClothesBadge, colouredGlazeCtrl, clothesTargetCtrlFn, RPDesignWorkshopCtrl, RPDressSaleCtrl],
  login: {
    [CmdCode.ClothingInfo]: {
      send() {
        DressHelper.init();
        return DressProxy.re.requestClothingInfo();
      },
    },
    [CmdCode.ClothingCustomizeInfoList]: { send: () => DressProxy.re.requestClothingCustomizeInfoList() },
    [CmdCode.NewClothing]: { send: () => DressProxy.re.requestNewClothing() },
    [CmdCode.ClothingSuitInfoList]: { send: () => DressProxy.re.requestClothingSuitInfoList() },
    [CmdCode.DesignWorkShopInfo]: { send: () => DesignWorkshopProxy.re.sendDesignWorkShopInfo() },
    [CmdCode.ClothingLevelInfo]: { send: () => DressProxy.re.sendClothingLevelInfo() },
    [CmdCode.SuitLevelInfo]: { send: () => SuitProxy.re.sendSuitLevelInfo() },
  },
  after: {
    ...onAny(
      [CmdCode.DesignWorkShopMakeClothes, CmdCode.GarmentShopItemBuy, CmdCode.GarmentShopBuyBc],
      showAnswerReward,
    ),
    [CmdCode.ClothingShare]: () => UIHelper.showTips(Language.p1007),
    [CmdCode.OtherPlayerClothingSave]: () => UIHelper.showTips(Language.languageDress.outfitKept),
    [CmdCode.ClothingSuitReward]: showAnswerReward,
  },
  plug() {
    MainCityIconCustomChecker.add({ [eOpenRefId.clothesTarget]: () => ClothesTargetMgr.it.isShowIcon });
    const suitOf = (suit: number) => ClothingSuitRefMgr.it.getClothingSuitRefById(suit);
    kitHooks.suitClothes = (suit) => suitOf(suit)?.clothingRefIds ?? [];
    kitHooks.suitStars = (suit) => suitOf(suit)?.star ?? 0;
    dataHooks.itemScreens.set(eITEM_TYPE.clothes, ({ itemRefId }) => DressUtil.openDressDetailView(itemRefId));
    dataHooks.itemScreens.set(eITEM_TYPE.suit, ({ itemRefId, fromPage }) =>
      DressUtil.openDressSuitDetailViewByItemId(itemRefId, `${fromPage ?? ''}`),
    );
    kitHooks.showNewClothes = DressUtil.openDressClothesNewGetView;
    fightSources.talentBonuses.push({ label: 'w37', of: () => DressSuitUtil.getAllProp() });
    fightSources.income.push({ label: 'w37', ratio: DressSuitUtil.getIncomeRatio });
    gameHooks.clothingBackground = (clothes) => {
      const piece = DressUtil.getClothesRefById(clothes).find(({ bg }) => bg);
      return piece ? PathUtil.getDressBackgroundPath(piece.bg) : '';
    };
  },
};
