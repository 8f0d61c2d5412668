import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { kitHooks } from '#kit/hooks';
import { showAnswerReward, showReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { RPVipChargeGiftCtrl, vipCtrl } from './badges';
import { CommonAlertPurLogic } from './CommonAlertPurLogic';
import { VipProxy } from './VipProxy';
import { VipLevelRefMgr, vipItemLimits } from './VipRefs';
import { CommonRestore } from './view/CommonRestore';
import { vipWays } from './ways';

/** VIP levels with gifts and privileges, and items that are restored over time up to a VIP limit. */
export const vipFeature: Feature = {
  proxies: [VipProxy],
  ways: vipWays,
  badges: [vipCtrl, RPVipChargeGiftCtrl],
  login: {
    [CmdCode.VipModuleChallengeCountList]: { send: () => VipProxy.re.requestVipModuleChallengeCountList() },
    [CmdCode.VipInfo]: { send: () => VipProxy.re.requestVipInfo() },
  },
  after: {
    // A new game feature can use items that are restored over time: reload the list of these items.
    [CmdCode.FuncOpenBc]: () => void VipProxy.re.requestVipModuleChallengeCountList(),
    [CmdCode.VipBuyGift]: ({ reward }) =>
      showReward(ItemUtils.server2itemList(reward), { origin: { name: 'VipProxy' } }),
    [CmdCode.VipChargeGiftBc](message) {
      showAnswerReward(message);
      // Hide the icon in the main city when the player has bought all packs.
      if (!VipProxy.re.isOpenVipChargeGift()) AppFacade.it.eventAll(NotifyName.MAIN_CITY_UPDATE_ICON);
    },
    [CmdCode.VipBuyModuleChallengeCount]({ reward }) {
      if (reward.length > 0) gameHooks.showTips(Language.p305);
    },
  },
  plug() {
    MainCityIconCustomChecker.add({ [eOpenRefId.VipChargeGift]: () => VipProxy.re.isOpenVipChargeGift() });
    const { HOUSE_CONTRACT } = eCURRENCY_INITIAL_TYPE;
    kitHooks.counterTaps.set(HOUSE_CONTRACT, (_, tap) => new CommonAlertPurLogic().onClickAdd(HOUSE_CONTRACT, tap));
    kitHooks.restoreLimit = (item) => vipItemLimits(GlobalData.player.vipLevel, item)?.restoreLimit ?? 0;
    kitHooks.showRestore = (counter, item) => {
      const known = counter.children.find((child) => child instanceof CommonRestore);
      if (known) known.setData(item);
      else if (vipItemLimits(GlobalData.player.vipLevel, item)) counter.addChild(new CommonRestore()).setData(item);
    };
    kitHooks.buyCount = (item) => VipProxy.re.requestVipBuyModuleChallengeCount(item);
    kitHooks.nextPurchase = (item) => {
      const { count, cost } = VipProxy.re.getModuleLeftBuyCount(item);
      return { price: cost[0] ?? null, left: count };
    };
    kitHooks.moreWithVip = (item) => VipProxy.re.getMoreWithVip(item);
    kitHooks.vipThatOpens = (fnId) => VipLevelRefMgr.it.getFuncUnlockVip(fnId);
  },
};
