import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { closeAt } from '#kit/view/closeAt';
import { submit } from '#kit/view/tap';
import { CmdEnumActivityType } from '#protocol/net';
import { EasyPassBuyLevelViewUI } from '#ui/easyPass/EasyPassBuyLevelView';
import { EasyPassProxy } from '../EasyPassProxy';

/** Sells levels of the season pass for diamonds, and previews their rewards. */
export class EasyPassBuyLevelView extends view(EasyPassBuyLevelViewUI, eOpenRefId.easyPass)<string | undefined> {
  protected override onInitUI(): void {
    const activity = bindActivity(this, CmdEnumActivityType.EasyPassActivity);
    if (!activity) return;
    closeAt(this, activity.endTime);
    const { boxNum, btnCancel, btnOK } = this.ui;
    boxNum.on('change', this, this.updateUI);
    btnCancel.clickHandler = () => this.destroy();
    btnOK.clickHandler = () => this.buy();
  }

  private get left(): number {
    return EasyPassProxy.re.getMaxLevel() - EasyPassProxy.re.getLevel();
  }

  protected override updateUI(): void {
    const { boxNum, gifts, lbDesc, total } = this.ui;
    const { re } = EasyPassProxy;
    if (boxNum.max !== this.left) boxNum.max = this.left;
    const reached = re.getLevel() + boxNum.count;
    const rewards: ItemVO[] = [];
    for (const { level, baseReward, advancedReward } of re.getRewardRefs()) {
      if (level <= re.getLevel() || level > reached) continue;
      ItemUtils.addItem(rewards, ItemUtils.design2itemList(`${baseReward},${advancedReward}`));
    }
    lbDesc.text = StringUtil.format(Language.p353, reached);
    gifts.listItem.array = rewards;
    for (const price of this.cost) total.show(price);
  }

  private get cost(): ItemVO[] {
    const ofOne = ItemUtils.design2itemList(EasyPassProxy.re.getTypeRef()?.levelCost ?? '').slice(0, 1);
    return ofOne.map(({ itemRefId, count }) => new ItemVO(itemRefId, count * this.ui.boxNum.count));
  }

  private buy(): void {
    const { boxNum, btnOK } = this.ui;
    if (this.left <= 0) gameHooks.showTips(Language.p352);
    else if (ItemUtils.checkAndShowConsumeEnough(this.cost))
      void submit(btnOK, async () => {
        await EasyPassProxy.re.sendDynamicEasyPassBuyLevel(boxNum.count);
        this.destroy();
      });
  }
}
