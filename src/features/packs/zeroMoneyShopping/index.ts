/*
 * Registers the packs with a refund: proxy, dialog, badge, login request and reactions to
 * responses. The purchase data is requested at login and again after certain level-ups. Claims
 * show their reward and refresh the city icons, whose visibility depends on isGetAllReward().
 */
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { zeroMoneyShoppingCtrl } from './badges';
import { ZeroBuyRefMgr } from './ZeroBuyRefMgr';
import { ZeroMoneyShoppingProxy } from './ZeroMoneyShoppingProxy';

/**
 * Taken from the parameter of showAnswerReward, so that the two can't drift apart.
 */
type RewardResponse = Parameters<typeof showAnswerReward>[0];

/**
 * Shows a claimed reward. Also updates the icons in the main city, because this feature's icon disappears after the
 * last reward.
 */
function showClaimedReward(answer: RewardResponse): void {
  showAnswerReward(answer);
  AppFacade.it.eventAll(NotifyName.MAIN_CITY_UPDATE_ICON);
}

/** Packs whose price is refunded some days after the purchase. */
export const zeroMoneyShoppingFeature: Feature = {
  proxies: [ZeroMoneyShoppingProxy],
  ways: { [eOpenRefId.zeroMoneyShopping]: 'ZeroMoneyShoppingDialog' },
  badges: [zeroMoneyShoppingCtrl],
  login: { [CmdCode.ZeroBuyInfo]: { send: () => ZeroMoneyShoppingProxy.re.sendZeroBuyInfo() } },
  after: {
    [CmdCode.ZeroBuy]: showAnswerReward,
    [CmdCode.ZeroBuyReturnReward]: showClaimedReward,
    [CmdCode.ZeroBuyDailyReward]: showClaimedReward,
    // Level-ups below the limit of the first pack are ignored. From that level on, each one
    // requests the purchase data again, and an empty table requests nothing.
    [CmdCode.LevelUpBc]({ newLevel }) {
      const [first] = ZeroBuyRefMgr.it.getZeroBuyRefs();
      if (first && newLevel >= first.limit) void ZeroMoneyShoppingProxy.re.sendZeroBuyInfo();
    },
  },
  plug() {
    // The icon stays while a pack is unbought or has something left to claim. A purchase can't
    // complete a pack, since its refund is still open, so ZeroBuy needs no icon update above.
    // Without packs, isGetAllReward() is true and the icon is hidden.
    MainCityIconCustomChecker.add({
      [eOpenRefId.zeroMoneyShopping]: () => !ZeroMoneyShoppingProxy.re.isGetAllReward(),
    });
  },
};
