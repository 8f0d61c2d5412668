import { RPMgr } from '#data/redpoint/RPMgr';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { clock } from '#engine/Clock';
import type { Listens } from '#framework/facade/Bodies';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import type { ViewClass } from '#framework/view/BaseMediator';
import { TabHostMediator } from '#framework/view/TabHostMediator';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { RechargeDiamondViewUI } from '#ui/recharge/RechargeDiamondView';
import { OpenMgr } from '../../funcOpen/OpenMgr';
import { RechargeProxy } from '../RechargeProxy';
import { type RechargeTab, rechargeTabs } from './tabs';

const nameOf = ({ fnId }: RechargeTab): string => FunctionOpenRefMgr.it.getFunctionOpenRefById(fnId)?.name ?? '';

/** Everything that is sold for real money, a tab for each kind of offer. `data` names the function to begin with. */
export class RechargeDiamondView extends TabHostMediator<RechargeDiamondViewUI> {
  static override readonly NAME: string = 'RechargeDiamondView';
  static override readonly layout = RechargeDiamondViewUI;
  protected override _isSetDefaultTab = false;
  private readonly tabs = rechargeTabs.filter((tab) => OpenMgr.checkOpenId(tab.fnId) && tab.isThere());

  protected override listens(): Listens {
    return { [DynamicActivityNames.ACTIVITY_REMOVE]: () => this.destroy() };
  }

  protected override getSubNameList(): readonly ViewClass[] {
    return this.tabs.map(({ page }) => page());
  }

  protected override addTabItems(): void {
    const { tab } = this.ui;
    tab.labels = this.tabs.map(nameOf).join(',');
    tab.visible = this.tabs.length > 1;
    for (const [index, { fnId, badge }] of this.tabs.entries()) {
      const item = tab.items[index]!;
      item.name = `tabFuncId${fnId}`;
      if (badge) RPMgr.setNode(item, badge());
    }
  }

  protected override onInitUI(): void {
    super.onInitUI();
    if (this.tabs.length === 0) {
      gameHooks.showTips(Language.p510);
      clock.once(1, this, this.destroy);
      return;
    }
    SdkPlatform.instance.sendMessageToPlatform({ type: 'ENTER_PAYMENT' }, () => {});
  }

  protected override updateUI(): void {
    this.showTab(
      Math.max(
        0,
        this.tabs.findIndex(({ fnId }) => fnId === this.args.data),
      ),
    );
  }

  protected override onTabChanged(): void {
    this.setTitle(nameOf(this.tabs[this.selectedIndex]!));
    void RechargeProxy.re.requestRechargeProducts();
  }
}
