import { ItemUtils } from '#data/item/ItemUtils';
import { view } from '#framework/view/view';
import { showGrid } from '#kit/reward/rewardGrid';
import { GrowFundInvestViewUI } from '#ui/growFund/GrowFundInvestView';
import { GrowFundProxy } from '../GrowFundProxy';
import { FundRowState, PAID_WITH_THINGS } from '../GrowFundRules';
import { GrowFundUtil } from './GrowFundUtil';
import { rewardsOf } from './rewardsOf';

/** What a fund would pay at once, and in all. */
export class GrowFundInvestView extends view(GrowFundInvestViewUI)<readonly [activityId: string, buy: () => void]> {
  protected override onInitUI(): void {
    this.ui.btnOK.clickHandler = () => this.goOn();
  }

  protected override updateUI(): void {
    const { ui } = this;
    const [activityId] = this.args;
    const row = GrowFundProxy.re.getTypeRefById(activityId);
    if (!row || GrowFundProxy.re.getFundInfo(activityId)?.buy) {
      this.goOn();
      return;
    }
    const now = rewardsOf(activityId, [FundRowState.freeTaken]);
    ui.boxNow.visible = now.length > 0;
    showGrid(ui.listNow, now);
    showGrid(ui.listAll, rewardsOf(activityId));
    const isForThings = row.priceType === PAID_WITH_THINGS;
    ui.imgItem.visible = isForThings;
    if (isForThings) ui.imgItem.skin = ItemUtils.design2itemList(row.price)[0]?.getItemIcon() ?? '';
    ui.lbBtnName.text = GrowFundUtil.genGrowthFundBtnName(row);
  }

  private goOn(): void {
    const [, buy] = this.args;
    this.destroy();
    buy();
  }
}
