import { RECHARGE_ACTIVITY_TYPES } from '#features/payments/rechargeActivity/DyRechargeActivityVO';
import { type FeatureTab, FeatureTabs } from '#features/town/funcOpen/FeatureTabs';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { CmdEnumActivityType } from '#protocol/net';
import { RechargeDiamondViewUI } from '#ui/recharge/RechargeDiamondView';
import { RechargeProxy } from '../RechargeProxy';
import { rechargeTabs } from './tabs';

/** Shop for real-money purchases: diamonds, packs and payment activities. Each kind has a tab. */
export class RechargeDiamondView extends view(RechargeDiamondViewUI, 0, FeatureTabs) {
  protected override allTabs(): readonly FeatureTab[] {
    return rechargeTabs;
  }

  /** Closes the shop when one of its activities ends. Stays open if the player is viewing the diamond tab. */
  protected override listens(): EventHandlers {
    const { OneYuanBuyActivity, LimitBuyGiftActivity } = CmdEnumActivityType;
    const offered: readonly CmdEnumActivityType[] = [
      OneYuanBuyActivity,
      LimitBuyGiftActivity,
      ...RECHARGE_ACTIVITY_TYPES,
    ];
    return {
      [DynamicActivityNames.ACTIVITY_REMOVE]: ({ activityType }) => {
        const isAtDiamonds = this.tabs[this.selectedIndex]?.fnId === eOpenRefId.diamondsRecharge;
        if (isAtDiamonds || !offered.includes(activityType)) return;
        gameHooks.showTips(Language.t23);
        this.destroy();
      },
    };
  }

  protected override onInitUI(): void {
    super.onInitUI();
    if (this.tabs.length > 0) SdkPlatform.instance.sendMessageToPlatform({ type: 'ENTER_PAYMENT' }, () => {});
  }

  protected override onTabChanged(): void {
    super.onTabChanged();
    void RechargeProxy.re.requestRechargeProducts();
  }
}
