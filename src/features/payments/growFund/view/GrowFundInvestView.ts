import { view } from '#framework/view/view';
import { showRewardGrid } from '#kit/reward/rewardGrid';
import { GrowFundInvestViewUI } from '#ui/growFund/GrowFundInvestView';
import { GrowFundProxy } from '../GrowFundProxy';
import { FundRowState } from '../GrowFundRules';
import { GrowFundUtil } from './GrowFundUtil';
import { sumFundRewards } from './sumFundRewards';

/** Offers a growth fund page. Shows all its paid rewards, and those that can be claimed right after the purchase. */
export class GrowFundInvestView extends view(GrowFundInvestViewUI)<readonly [activityId: string, buy: () => void]> {
  override isQuestion = true;

  protected override onInitUI(): void {
    this.ui.btnOK.clickHandler = () => this.closeAndBuy();
  }

  protected override updateUI(): void {
    const { ui } = this;
    const [activityId] = this.args;
    const row = GrowFundProxy.re.getTypeRefById(activityId);
    if (!row || GrowFundProxy.re.getFundInfo(activityId)?.buy) {
      this.closeAndBuy();
      return;
    }
    const now = sumFundRewards(activityId, [FundRowState.freeTaken]);
    ui.boxNow.visible = now.length > 0;
    showRewardGrid(ui.listNow, now);
    showRewardGrid(ui.listAll, sumFundRewards(activityId));
    ui.imgItem.skin = GrowFundUtil.priceIconOf(row);
    ui.imgItem.visible = ui.imgItem.skin !== '';
    ui.lbBtnName.text = GrowFundUtil.genGrowthFundBtnName(row);
  }

  private closeAndBuy(): void {
    const [, buy] = this.args;
    this.destroy();
    buy();
  }
}
