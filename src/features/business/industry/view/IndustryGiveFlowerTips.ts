import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import { IndustryGiveFlowerTipsUI } from '#ui/industry/IndustryGiveFlowerTips';

/** Somebody has just brought a flower into the shop that she stands in. */
export class IndustryGiveFlowerTips extends view(IndustryGiveFlowerTipsUI)<string> {
  protected override updateUI(): void {
    this.ui.lblName.text = this.args;
    celebrate(this.ui, 'small');
  }
}
