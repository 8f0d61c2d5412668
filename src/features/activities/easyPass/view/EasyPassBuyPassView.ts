import { ItemUtils } from '#data/item/ItemUtils';
import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { RechargeProxy } from '#features/payments/recharge/RechargeProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { closeAt } from '#kit/view/closeAt';
import { bindPurchaseButton } from '#kit/view/pack';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { EasyPassBuyPassViewUI } from '#ui/easyPass/EasyPassBuyPassView';
import { EasyPassProxy } from '../EasyPassProxy';
import { previewRewards } from './previewRewards';

/** Sells the advanced season pass, with a preview of its rewards. */
export class EasyPassBuyPassView extends view(EasyPassBuyPassViewUI, eOpenRefId.easyPass)<string | undefined> {
  protected override listens(): EventHandlers {
    return {
      [CmdCode.ProductInfo]: this.updateUI,
      [CmdCode.DynamicEasyPassInfo]: this.updateUI,
      [CmdCode.DynamicEasyPassBuyBc]: this.updateUI,
    };
  }

  protected override onInitUI(): void {
    const activity = bindActivity(this, CmdEnumActivityType.EasyPassActivity);
    if (!activity) return;
    closeAt(this, activity.endTime);
    const { re } = EasyPassProxy;
    this.ui.now.listItem.array = ItemUtils.getPreviewItem(re.getTypeRef()?.reward ?? '');
    this.ui.later.listItem.array = previewRewards(re.getRewardRefs().map(({ advancedReward }) => advancedReward));
    void RechargeProxy.re.requestRechargeProducts();
  }

  /** Updates the price button, or closes the dialog if the player has bought the pass. */
  protected override updateUI(): void {
    const { btnBuy, labVipExp } = this.ui;
    const { re } = EasyPassProxy;
    if (re.isBuyPass()) {
      this.destroy();
      return;
    }
    bindPurchaseButton(btnBuy, { product: re.getTypeRef()?.productId ?? 0 }, { vip: labVipExp, name: Language.p355 });
  }
}
