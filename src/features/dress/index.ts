import { dataHooks } from '#data/hooks';
import { EFnId } from '#framework/enums/EFnId';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eITEM_TYPE } from '#framework/enums/items';
import { eShopId } from '#framework/enums/shops';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { kitHooks } from '#kit/hooks';
import { UIHelper } from '#kit/UIHelper';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { openShopViewById } from '../shop/ways';
import { DressCmd } from './DressCmd';
import { DressHelper } from './DressHelper';
import { DressProxy } from './DressProxy';
import { ClothingSuitRefMgr } from './DressRefs';
import { DressUtil } from './DressUtil';

export const dressFeature: Feature = {
  proxies: [DressProxy],
  commands: [[DressCmd, CmdCode.PlayerMansionInfo]],
  ways: {
    [EFnId.LEAF_CLOTHES]: () => DressUtil.openDressMainView('HomeView'),
    [eOpenRefId.dressShop]: () => openShopViewById(eShopId.ClothesShop),
  },
  login: {
    [CmdCode.ClothingInfo]: { send: () => Promise.all([DressHelper.init(), DressProxy.re.requestClothingInfo()]) },
    [CmdCode.ClothingCustomizeInfoList]: { send: () => DressProxy.re.requestClothingCustomizeInfoList() },
    [CmdCode.NewClothing]: { send: () => DressProxy.re.requestNewClothing() },
    [CmdCode.ClothingSuitInfoList]: { send: () => DressProxy.re.requestClothingSuitInfoList() },
    [CmdCode.ClothingLevelInfo]: { send: () => DressProxy.re.sendClothingLevelInfo() },
  },
  after: { [CmdCode.ClothingShare]: () => UIHelper.showTips(Language.p1007) },
  plug() {
    const suitOf = (suit: number) => ClothingSuitRefMgr.it.getClothingSuitRefById(suit);
    kitHooks.suitClothes = (suit) => suitOf(suit)?.clothingRefIds ?? [];
    kitHooks.suitStars = (suit) => suitOf(suit)?.star ?? 0;
    dataHooks.itemScreens.set(eITEM_TYPE.clothes, ({ itemRefId }) => DressUtil.openDressDetailView(itemRefId));
    kitHooks.showNewClothes = DressUtil.openDressClothesNewGetView;
    gameHooks.clothingBackground = (clothes) => {
      const piece = DressUtil.getClothesRefById(clothes).find(({ bg }) => bg);
      return piece ? PathUtil.getDressBackgroundPath(piece.bg) : '';
    };
  },
};
