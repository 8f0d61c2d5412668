import { ItemUtils } from '#data/item/ItemUtils';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Listens } from '#framework/facade/Bodies';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { moneyOffer } from '#kit/view/pack';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { EasyPassBuyPassViewUI } from '#ui/easyPass/EasyPassBuyPassView';
import { activityView } from '../../activity/view/activityView';
import { buyForMoney } from '../../activity/view/buyForMoney';
import { RechargeProxy } from '../../recharge/RechargeProxy';
import { EasyPassProxy } from '../EasyPassProxy';
import { rewardsOf } from './rewardsOf';

/** Sells the advanced pass, with all that its levels will bring. */
export class EasyPassBuyPassView extends view(EasyPassBuyPassViewUI, eOpenRefId.easyPass)<string | undefined> {
  protected override listens(): Listens {
    return {
      [CmdCode.ProductInfo]: this.updateUI,
      [CmdCode.DynamicEasyPassInfo]: this.updateUI,
      [CmdCode.DynamicEasyPassBuyBc]: this.updateUI,
    };
  }

  protected override onInitUI(): void {
    activityView(this, CmdEnumActivityType.EasyPassActivity);
    const { re } = EasyPassProxy;
    this.ui.now.listItem.array = ItemUtils.getPreviewItem(re.getTypeRef()?.reward ?? '');
    this.ui.later.listItem.array = rewardsOf(re.getRewardRefs().map(({ advancedReward }) => advancedReward));
    void RechargeProxy.re.requestRechargeProducts();
  }

  /** It can be bought once. */
  protected override updateUI(): void {
    const { btnBuy, labVipExp } = this.ui;
    const { re } = EasyPassProxy;
    if (re.isBuyPass()) {
      this.destroy();
      return;
    }
    const productId = re.getTypeRef()?.productId ?? 0;
    const offer = moneyOffer(productId);
    btnBuy.label = offer?.price ?? `${Language.local_money_signal}0`;
    labVipExp.text = StringUtil.format(Language.xf71, offer?.vip ?? 0);
    btnBuy.clickHandler = () => buyForMoney(btnBuy, productId, Language.p355);
  }
}
